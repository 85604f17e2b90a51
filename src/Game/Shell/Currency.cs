namespace Pebblewick;

/// <summary>One balance of the player, with the running totals and the events that its changes bring.</summary>
/// <param name="key">Of the balance in the save.</param>
/// <param name="eventName">In events that count sources.</param>
/// <param name="totalName">In events that add everything up.</param>
/// <param name="resourceName">In events that follow the player.</param>
/// <param name="totals">End of the save keys "TotalGet…" and "TotalCost…"; null: none are kept.</param>
sealed class Currency(string key, string eventName, string totalName, string resourceName, string? totals = null)
{
    int m_balance;

    /// <summary>Setting it writes it into the save and tells nobody.</summary>
    public int Balance
    {
        get => m_balance;
        set
        {
            m_balance = value;
            DB.SetInt(key, value);
        }
    }

    public bool IsStored => DB.HasKey(key);

    public void Load() => m_balance = DB.GetInt(key);

    public void Add(int amount, string source)
    {
        Balance = Balance.Plus(amount);
        Tell("Get", "Add", amount, source);
    }

    /// <summary>False, and nothing happens, when there is too little.</summary>
    public bool Use(int amount, string source)
    {
        if (amount < 0 || Balance < amount)
            return false;
        Balance -= amount;
        Tell("Cost", "Use", amount, source);
        return true;
    }

    void Tell(string direction, string action, int amount, string source)
    {
        AnalyticsManager.LogEvent<AnalyticsGA>($"Resources:{direction}:{totalName}", amount);
        AnalyticsManager.LogEvent<AnalyticsGA>($"Resources:{direction}:{eventName}:{(string.IsNullOrWhiteSpace(source) ? "Empty" : source)}", amount);
        ShuShuSDK.Track_resource_change(resourceName, source, action, amount, Balance);
        if (totals != null)
            Count($"Total{direction}{totals}", amount);
    }

    internal static void Count(string key, int amount) => DB.SetInt(key, DB.GetInt(key).Plus(amount));
}
