namespace Pebblewick;

/// <summary>The presets that a window and its parts play when it comes, while it stands, and when it goes.</summary>
public sealed class UIWindowSchema
{
    /// <summary>The name by which windows ask for it.</summary>
    public string objectId = "";

    public string window = "";
    public string Show = "", Hide = "", Idle = "";
    public string agileSetting = "";
    public List<SubSchema> ShowSubs = [], HideSubs = [], IdleSubs = [];

    public sealed class SubSchema
    {
        /// <summary>The <see cref="UIAgileObject.id"/> of a part of the window.</summary>
        public string objectId = "";

        public string agile = "";
    }
}
