namespace Pebblewick;

/// <summary>Shows what the player got. Nobody has made it yet, so rewards are just there.</summary>
public static class UINewItem
{
    public enum ETitle { Default, Reward, VipPrivilege, CardSeason }
}
