namespace Pebblewick;

/// <summary>The numbers of the battle pass. Nothing drops for it yet.</summary>
public sealed class BattlePassSettingData : DataSetting<BattlePassSettingData>
{
    /// <summary>Whether a merge of an item of this value drops one for the pass.</summary>
    public bool NeedGen(int itemValue) => false;

    /// <summary>The item that drops.</summary>
    public int GetGenItem(int itemValue) => -1;
}
