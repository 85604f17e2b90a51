using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>Codes that the team gives to players. They are never logged.</summary>
static class RewardCode
{
    /// <summary>The beginning of a key in the save; the code follows. Its request is kept there until its reward is in the save.</summary>
    const string KeyBeginning = "RewardCodeRequest_";

    const int BadRequest = 400, Unauthorized = 401, NotFound = 404, Conflict = 409, FirstOfServer = 500;

    const string Invalid = "UIContactUs_CodeError", Unsent = "UIContactUs_CodeUnsent";

    public static bool CanRedeem => CloudSetting.Instance is { HasBackend: true };

    /// <summary>Sends a code to the backend. An answer that gets lost comes again when the player tries once more, also after a restart.</summary>
    /// <returns>What it brings; <see cref="Settle"/> follows when the player has that. Without a reward, the text that says why.</returns>
    public static async Task<(MergeReward? Reward, string Refusal)> Redeem(string code)
    {
        if (!CanRedeem)
            return (null, Invalid);
        string place = PlaceOf(code), key = DB.GetString(place);
        if (key.Length == 0)
        {
            if (!GameApp.Instance!.CanSaveGame())
                return (null, Unsent);
            DB.SetString(place, key = Guid.NewGuid().ToString("N"));
            GameApp.Instance.SaveGame(syncToCloud: false);
            if (DB.IsHalf || !DB.Flush())   // if the game ends after the backend's answer, only this key brings it again
            {
                Settle(code);
                return (null, Unsent);
            }
        }
        try
        {
            using CloudRequestState reply = await GameCloud.Instance!.UseCode(code.ToLowerInvariant(), key);
            if (reply.Result == WebOutcome.Success && !string.IsNullOrWhiteSpace(reply.dataText))
                return (Read((reply.serverObj?["Data"] as JValue)?.Value as string), "UIContactUs_CodeNewer");   // the same answer comes again, so a newer game can still give it
            if (reply.ResponseCode is NotFound or Conflict)
                Settle(code);   // whoever isn't logged in gets his answer later
            bool isJudged = reply.Result == WebOutcome.Success || reply.ResponseCode is >= BadRequest and < FirstOfServer and not Unauthorized;
            return (null, isJudged ? Invalid : Unsent);
        }
        catch (Exception error) when (error is InvalidDataException or JsonException)
        {
            return (null, Unsent);   // that was no answer of the backend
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
            if (GameSerialization.FromArborJson<MergeReward>(text) is { products: not null } reward && RewardKinds.IsKnown(reward))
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
