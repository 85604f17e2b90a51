namespace Pebblewick;

/// <summary>What the player gets and spends. It is added up for a time, since it happens with every tap.</summary>
partial class ShuShuSDK
{
    const string Changes = "resource_change", Balances = "resource_change_after";

    /// <param name="balance">After the change.</param>
    public static void Track_resource_change(string resource, string source, string action, int amount, int balance)
    {
        if (!MayListen || !ModuleSwitch.Instance.ThinkingAnalyticsOptimize.IsActive())
            return;
        string key = $"{resource}&{source}&{action}";
        var changes = TAAccumulate.Load(Changes);
        changes.AddCount(key, amount);
        TAAccumulate.Load(Balances).SetCount(key, balance);
        if (IsListening && changes.IsNeedToCommit())
            Commit(changes);
    }

    /// <summary>Tells at once what has come together.</summary>
    public static void Track_Force_Commit_resource_change()
    {
        if (IsListening)
            Commit(TAAccumulate.Load(Changes));
    }

    static void Commit(TAAccumulate changes)
    {
        var balances = TAAccumulate.Load(Balances);
        foreach ((string key, int count) in changes.commitData)
        {
            if (key.Split('&') is [var resource, var source, var action, ..])
                Track(Changes, ("resource_type", resource), ("change_reason", source), ("change_type", action), ("change_num", count), ("change_after", balances.commitData.GetValueOrDefault(key)));
        }
        changes.Commit();
    }
}
