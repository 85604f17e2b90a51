namespace Pebblewick;

/// <summary>Looks that players choose: for the board, and for their own picture with its frame.</summary>
public sealed class SkinConfig : DataSetting<SkinConfig>
{
    public List<MergeSkinConfig> skins = [];
    public List<HearConfig> heads = [];
    public List<FrameConfig> frames = [];

    public sealed class MergeSkinConfig
    {
        public int id;
        [Names("sprite")] public string topBg = "", centerBg = "", bottomBg = "";

        /// <summary>All of it in one picture, for wide windows.</summary>
        [Names("sprite")] public string wideBg = "";
    }

    public sealed class HearConfig
    {
        public int id;
        [Names("sprite")] public string head = "";
    }

    public sealed class FrameConfig
    {
        public int id;
        [Names("sprite")] public string frame = "";
    }

    /// <summary>The look of this id, or the first one when there is none.</summary>
    public MergeSkinConfig GetSkinConfig(int id) => skins.Find(skin => skin.id == id) ?? skins[0];

    public override void Validate() => Require(skins.Count > 0 && heads.Count > 0 && frames.Count > 0, "There must be a look of each kind.");
}
