namespace Pebblewick;

/// <summary>Darkens the screen but for the refill of energy that costs diamonds.</summary>
public sealed class SecondNoHeartShowMask() : ShowMaskExcept(UIGetMoreHeart.Refill + "/BuyBtn")
{
    public override string DumpLogic() => "免费体力高亮按钮";
}
