namespace Pebblewick;

/// <summary>A friend on the platform.</summary>
public sealed record SocialUser(string Name, string Id, string ImgUrl);

/// <summary>Whom the player knows on the platform.</summary>
public static class SocialDatas
{
    public static List<SocialUser> FriendsInsideGameList { get; set; } = [];
}
