namespace Pebblewick;

/// <summary>A factor on what is paid in stars, by how hard the chains in use are.</summary>
public static class StarTaxManager
{
    const string Key = "CurrentTaxPercent";

    public static float CurrentTaxPercent
    {
        get => DB.GetFloat(Key, 1);
        set => DB.SetFloat(Key, value);
    }

    public static bool IsActive => ModuleSwitch.Instance.TaxCoin.IsActive();

    public static void OnUnlockNewRoom() => CurrentTaxPercent = ChainManager.Instance?.GetAverangeDifficult() ?? 1;

    public static float GetTaxPercent() => IsActive ? CurrentTaxPercent : 1;
}
