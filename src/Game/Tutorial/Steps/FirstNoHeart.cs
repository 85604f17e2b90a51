namespace Pebblewick;

/// <summary>Makes the next refill of energy cost nothing.</summary>
public sealed class FirstNoHeart : FtueStep
{
    public override void Execute(Action goOn)
    {
        Windows.Get<UIGetMoreHeart>().SetFreeChance();
        goOn();
    }

    public override string DumpLogic() => "刷新免费体力模式";
}
