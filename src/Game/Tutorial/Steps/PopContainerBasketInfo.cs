namespace Pebblewick;

/// <summary>Gives some energy, and opens the window that explains baskets of producers.</summary>
public sealed class PopContainerBasketInfo : FtueStep
{
    const int Energy = 10;

    public override void Execute(Action goOn)
    {
        HeartManager.AddHeart(Energy, "FTUE", refresh: true);
        Windows.Pop<UIContainerBagInfo>();
        goOn();
    }

    public override string DumpLogic() => "展示容器背包UI";
}
