namespace Pebblewick;

/// <summary>Scrolls the shop to its top.</summary>
public sealed class OpenShopView : FtueStep
{
    public override void Execute(Action goOn)
    {
        Windows.Get<UIShop>().SetTop();
        goOn();
    }

    public override string DumpLogic() => "打开商店界面后划到最上面";
}
