namespace Pebblewick;

/// <summary>The panel of a mission as a window, for one of another map that can be handed in from the board.</summary>
public sealed class UIMissionInfo_Collect : UIWindow
{
    [Child("UIMissionModule_Collect")] readonly UIMissionModule_Collect m_module = null!;

    public override string GetUIName() => "UIMissionInfo";

    public void SetData(MissionConfig_Collect.MissionConfig config) => m_module.Refresh(config);

    [Click("m_buttonMask")]
    protected override void OnBackKey() => Windows.ClosePop();
}
