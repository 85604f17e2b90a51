using Newtonsoft.Json;

namespace Pebblewick;

/// <summary>Codes that the team gives to players. They are never logged.</summary>
static class RewardCode
{
    /// <returns>Whether the backend took it, and what it brings.</returns>
    public static async Task<(bool IsAccepted, MergeReward? Reward)> Redeem(string code)
    {
        if (CloudSetting.Instance is not { Url.Length: > 0 })
            return default;
        try
        {
            using CloudRequestState reply = await GameCloud.Instance!.UseCode(code.ToLowerInvariant());
            return reply.Result == WebOutcome.Success && !string.IsNullOrWhiteSpace(reply.dataText) ? (true, Read((string?)reply.serverObj?["Data"])) : default;
        }
        catch (Exception error) when (error is InvalidDataException or JsonException)
        {
            return default;   // that was no answer of the backend
        }
    }

    /// <summary>The code is used up by now, so the team must hear of a reward that can't be read.</summary>
    static MergeReward? Read(string? text)
    {
        try
        {
            if (GameSerialization.FromArborJson<MergeReward>(text) is { } reward)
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
