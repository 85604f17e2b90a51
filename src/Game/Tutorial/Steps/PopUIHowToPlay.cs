namespace Pebblewick;

/// <summary>Lets the window that explains the game come when nothing else is open.</summary>
public sealed class PopUIHowToPlay : FtueStep
{
    public override void Execute(Action goOn)
    {
        MapPopManager.Add(nameof(PopUIHowToPlay)).SetCondition(static () => true).SetPriority(MapPopManager.PopPriority.High).SetOrder(1000)
            .SetPop<UIBuildingHelp>();
        goOn();
    }

    public override string DumpLogic() => "弹出游戏帮助UI";
}
