using Newtonsoft.Json;

namespace Pebblewick;

/// <summary>Codes that the team gives to players. They are never logged.</summary>
static class RewardCode
{
    /// <summary>The beginning of a key in the save; the code follows. Its request is kept there until its reward is in the save.</summary>
    const string KeyBeginning = "RewardCodeRequest_";

    const int NotFound = 404, Conflict = 409;

    public static bool CanRedeem => CloudSetting.Instance is { HasBackend: true };

    /// <summary>Sends a code to the backend. An answer that gets lost comes again when the player tries once more, also after a restart.</summary>
    /// <returns>Whether the backend took it, and what it brings; null when this build doesn't know it. <see cref="Settle"/> follows when the player has that.</returns>
    public static async Task<(bool IsAccepted, MergeReward? Reward)> Redeem(string code)
    {
        if (!CanRedeem)
            return default;
        string place = PlaceOf(code), key = DB.GetString(place);
        if (key.Length == 0)
        {
            DB.SetString(place, key = Guid.NewGuid().ToString("N"));
            GameApp.Instance!.SaveGame(syncToCloud: false);
            DB.Flush();   // if the game is killed after the backend's answer, only this key brings it again
        }
        try
        {
            using CloudRequestState reply = await GameCloud.Instance!.UseCode(code.ToLowerInvariant(), key);
            if (reply.Result == WebOutcome.Success && !string.IsNullOrWhiteSpace(reply.dataText))
                return (true, Read((string?)reply.serverObj?["Data"]));
            if (reply.ResponseCode is NotFound or Conflict)
                Settle(code);   // whoever isn't logged in gets his answer later
            return default;
        }
        catch (Exception error) when (error is InvalidDataException or JsonException)
        {
            return default;   // that was no answer of the backend
        }
    }

    /// <summary>Nothing more is to be had for the code.</summary>
    public static void Settle(string code) => DB.DeleteKey(PlaceOf(code));

    static string PlaceOf(string code) => KeyBeginning + code.ToLowerInvariant();

    /// <summary>Reads the reward of a code. The team must hear of one that can't be read, unless it is only for a newer build.</summary>
    static MergeReward? Read(string? text)
    {
        try
        {
            if (GameSerialization.FromArborJson<MergeReward>(text) is { } reward && RewardKinds.IsKnown(reward))
                return reward;
        }
        catch (JsonException)
        {
            // Told below.
        }
        GameDebug.LogError(nameof(RewardCode), "The reward of a code can't be read.");
        return null;
    }
}
