namespace Pebblewick;

/// <summary>Darkens the screen but for some things.</summary>
public sealed class ShowMask : UpdateMask
{
    public enum MaskType
    {
        FullScreen,

        /// <summary>The player can still touch the board.</summary>
        GameArea,
    }

    public MaskType mask;

    public override void Execute(Action goOn)
    {
        if (mask == MaskType.FullScreen)
            Overlay.ShowFtueMask();
        else if (mask == MaskType.GameArea)
            Overlay.RefreshAreaMask();
        base.Execute(goOn);
    }

    public override string DumpLogic() => $"显示遮罩 mask = {mask}{Lifted}";
}
