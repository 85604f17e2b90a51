namespace Pebblewick;

/// <summary>The player: name, looks, level and what he has. Every change is written into the save at once.</summary>
public sealed partial class LocalUser
{
    const string NoLessonsKey = "UpgradeNoFtue";
    const int NameLength = 6;

    /// <summary>What names begin with that the game has made.</summary>
    const string MadeName = "Player_";

    public static LocalUser Current { get; } = new();

    public bool Loaded { get; private set; }

    public string HeadUrl { get; private set; } = "";
    public string HeadFrame { get; private set; } = "";
    public string NickName { get; private set; } = "";

    /// <summary>No tutorials for this run.</summary>
    public bool CloseFTUE { get; set; }

    /// <summary>How many cool-downs can still be skipped for nothing.</summary>
    public int FreeCDChance { get => DB.GetInt("FreeCDChance", MergeAppSettingData.Instance?.FreeCdChance ?? 0); set => DB.SetInt("FreeCDChance", value); }

    /// <summary>How many bubbles were opened for nothing.</summary>
    public int BubbleFreeTimes { get => DB.GetInt("BubbleFreeTimes"); set => DB.SetInt("BubbleFreeTimes", value); }

    /// <summary>The bubbles that energy has brought today.</summary>
    public int EnergyBubbleGenTimes { get => DB.GetInt("EnergyBubbleGenTimes"); set => DB.SetInt("EnergyBubbleGenTimes", value); }

    /// <summary>What is played on the map.</summary>
    public static string MapMusic
    {
        get => DB.GetString("CurrentMapMusic") is var name && string.IsNullOrWhiteSpace(name) ? "sound_inmap" : name;
        set => DB.SetString("CurrentMapMusic", value);
    }

    public int LoginReward { get => DB.GetInt("LoginReward"); set => DB.SetInt("LoginReward", value); }

    /// <summary>Rewarded ads that were watched.</summary>
    public int TotalAdsCount { get => DB.GetInt("TotalAdsCount"); set => DB.SetInt("TotalAdsCount", value); }

    /// <summary>All orders of the main story are done.</summary>
    public bool FinishMainChapter { get => DB.GetBool("FinishMainChapter"); set => DB.SetBool("FinishMainChapter", value); }

    public bool UsedInfiniteHeart { get => DB.GetBool("UsedInfiniteHeart"); set => DB.SetBool("UsedInfiniteHeart", value); }

    /// <summary>Once, when the tables are there and before any manager is made.</summary>
    public void LoadUserDatas()
    {
        Loaded = true;
        HeadUrl = DB.GetString("HeadUrl");
        HeadFrame = DB.GetString("HeadFrame");
        NickName = DB.GetString("DisplayName");
        if (string.IsNullOrWhiteSpace(NickName))
            SetNickName(MadeName + MakeName());
        LoadLevel();
        LoadCurrencies();
        LoadMaps();
        if (GameApp.installState == GameApp.InstallState.Upgrade)
            DB.DeleteKey(NoLessonsKey);   // earlier versions ended the lessons with any update, also for those in the middle of them
        CloseFTUE = DB.GetBool(NoLessonsKey);
    }

    /// <summary>A name from the account, by which the team can find the player.</summary>
    static string MakeName()
    {
        string id = GameCloud.Instance?.GetAccount() is { Length: > 0 } account ? account : $"{Guid.NewGuid()}";
        return id[..Math.Min(NameLength, id.Length)];
    }

    public void SetNickName(string name)
    {
        NickName = name;
        DB.SetString("DisplayName", name);
        ShuShuSDK.SetUser_player_name(name);
    }

    public void SetHeadUrl(string head)
    {
        HeadUrl = head;
        DB.SetString("HeadUrl", head);
    }

    public void SetHeadFrame(string frame)
    {
        HeadFrame = frame;
        DB.SetString("HeadFrame", frame);
    }
}
