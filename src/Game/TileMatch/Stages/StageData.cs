using Pebblewick.GenData;

namespace Pebblewick;

/// <summary>A stage of the tile game as its file has it, or as it was left.</summary>
public sealed class StageData
{
    public enum StageDifficuty { Normal, Hard, SuperHard }

    const string Tag = nameof(StageData);

    /// <summary>The other forms of a stage that were tried out have other numbers.</summary>
    const int DimensionCode = 1;

    /// <summary>The colours of stages by the number of their file; null until a stage is asked for.</summary>
    static Dictionary<int, StageColorConfig>? s_stageColorConfig;

    /// <summary>The boards, played one after another.</summary>
    public List<StagePart> stageParts = [];

    public StageDifficuty Difficuty;
    public int Version;

    /// <summary>The number that the player has reached, and that of the file: late stages come again.</summary>
    public int StageNum = -1, RealStageNum;

    /// <summary>The stage of this number; null when there is none.</summary>
    public static StageData? LoadStage(int number)
    {
        int file = number < TileMatchConfig.Instance.startLoopLevel ? number : LoopStageManager.Instance?.GetLoopStage(number) ?? 0;
        if (Read(file) is not { } stage)
        {
            GameDebug.LogError(Tag, $"Not found StageData:{number}");
            return null;
        }
        (stage.StageNum, stage.RealStageNum) = (number, file);
        s_stageColorConfig ??= LoadColorConfig();
        if (s_stageColorConfig.TryGetValue(file, out StageColorConfig? colors) && stage.stageParts.Count > 0)
            stage.stageParts[0].ColorCount = colors.color_android;
        return stage;
    }

    static StageData? Read(int file)
    {
        string name = $"Stage{file}_{DimensionCode}";
        if (GameBundleManager.GetAsset<TextAsset>(name) is not { } text)
        {
            GameDebug.LogError(Tag, $"the stage {file}file is null");
            return null;
        }
        try
        {
            return GameSerialization.FromEngineJson<StageData>(text.Text);
        }
        catch (InvalidDataException error)
        {
            GameDebug.LogError(Tag, $"{name}: {error.Message}");
            return null;
        }
    }

    static Dictionary<int, StageColorConfig> LoadColorConfig()
    {
        Dictionary<int, StageColorConfig> stages = [];
        foreach (StageColorConfig row in ConfigLoader.Load<JsonTemplate<StageColorConfig>>(nameof(StageColorConfig))?.values ?? [])
        {
            if (!stages.TryAdd(row.stage, row))
                GameDebug.LogError(Tag, $"关卡颜色配置数据错误：同一关存在多个配置 {row.stage}");
        }
        return stages;
    }
}
