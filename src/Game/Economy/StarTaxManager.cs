namespace Pebblewick;

/// <summary>A factor on what is paid in stars, by how hard the chains in use are.</summary>
public static class StarTaxManager
{
    const string Key = "CurrentTaxPercent";

    /// <summary>0 until it is read.</summary>
    static float percent;

    public static float CurrentTaxPercent
    {
        get => percent == 0 ? percent = DB.GetFloat(Key, 1) : percent;
        set => DB.SetFloat(Key, percent = value);
    }

    public static bool IsActive => ModuleSwitch.Instance.TaxCoin.IsActive();

    public static void OnUnlockNewRoom() => CurrentTaxPercent = ChainManager.Instance?.GetAverangeDifficult() ?? 1;

    public static float GetTaxPercent() => IsActive ? CurrentTaxPercent : 1;
}
