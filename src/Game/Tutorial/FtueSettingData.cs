namespace Pebblewick;

/// <summary>The tutorials, in the order in which they are offered.</summary>
public sealed class FtueSettingData : DataSetting<FtueSettingData>
{
    public sealed class FtueSetting
    {
        public string settingName = "", path = "";
        public List<FtueManager.Ftue> Ftues = [];
    }

    /// <summary>The layers of the interface, where what can be tapped is measured in pixels.</summary>
    public List<string> FtueUILayer = [];

    /// <summary>The points that the game tells by <see cref="FtueManager.PassLogicPoint"/>.</summary>
    public List<string> LogictTriggerPoints = [];

    public List<FtueSetting> ftueSettings = [];

    public override DataMode GetMode() => DataMode.GraphBinary;

    /// <summary>A number belongs to one tutorial for good, since saved games hold it. Another group may have a second way into it.</summary>
    public bool IsValidateID(int id) => id >= 0 && !ftueSettings.Exists(group => group.Ftues.Count(ftue => ftue.id == id) > 1);

    public override void Validate()
    {
        foreach (FtueManager.Ftue ftue in ftueSettings.SelectMany(static group => group.Ftues))
        {
            Require(IsValidateID(ftue.id), $"The tutorial {ftue.id} is there twice.");
            Require(ftue.knownAfter.Length == 0 || LogictTriggerPoints.Contains(ftue.knownAfter), $"Nobody tells the point {ftue.knownAfter} of the tutorial {ftue.id}.");
            Require(ftue.Triggers.Count > 0, $"Nothing starts the tutorial {ftue.id}.");
            Require(ftue.Behaviours is [StartFtue, .., EndFtue], $"The tutorial {ftue.id} must begin with StartFtue and end with EndFtue.");
            Require(!ftue.Behaviours.Exists(static step => NeedsTimeOut(step) && step.GetTimeOut() <= 0), $"The tutorial {ftue.id} needs a time-out where it may find nothing to wait for.");
        }
    }

    /// <summary>Whether a step would never end when a window or an item isn't there.</summary>
    static bool NeedsTimeOut(FtueManager.IFtueBehaviour step) =>
        step is Sys_WindowView or Sys_WindowAction or Sys_WaittingWindowAction or Sys_AgilePlay or Sys_FtueView or WaitingDoubleClickItem or DragItemToBag or WaitingSelectBagGrid;
}
