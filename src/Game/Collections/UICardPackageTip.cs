namespace Pebblewick;

/// <summary>Explains a reward beside its cell. There are no such rewards yet, so nobody has made one.</summary>
public sealed class UICardPackageTip
{
    public static UICardPackageTip? Instance => null;

    public void ShowTip(UIRewardItemModule cell) { }
}
