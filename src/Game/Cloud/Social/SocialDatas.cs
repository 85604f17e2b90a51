namespace Pebblewick;

/// <summary>A friend on the platform.</summary>
public sealed record SocialUser(string Name, string Id, string ImgUrl);

/// <summary>What the platform tells of the player. It has only what he lets the game read; the rest is empty.</summary>
public sealed record SocialMe(string Id, string Name, string Email, string Gender, string Locale, string HeadUrl);

/// <summary>Who the player is on the platform, and whom he knows there.</summary>
public static class SocialDatas
{
    /// <summary>Null until he has logged in.</summary>
    public static SocialMe? Me { get; set; }

    public static List<SocialUser> FriendsInsideGameList { get; set; } = [];

    /// <summary>Those who don't play yet.</summary>
    public static List<SocialUser> FriendsOutsideGameList { get; set; } = [];
}
