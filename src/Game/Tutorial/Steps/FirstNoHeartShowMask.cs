namespace Pebblewick;

/// <summary>Darkens the screen but for the free refill of energy.</summary>
public sealed class FirstNoHeartShowMask() : ShowMaskExcept(UIGetMoreHeart.Refill + "/FreeBtn")
{
    public override string DumpLogic() => "免费体力高亮按钮";
}
