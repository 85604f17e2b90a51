namespace Pebblewick;

/// <summary>What helps in the tile game. Saves hold the numbers.</summary>
public enum GameItem
{
    ItemInGame_Remove3, ItemInGame_Match3, ItemInGame_Resort, Item_InfiniteHeart, Item_AddOneHeart, Item_MaxHeart3, Item_GoldProfile,
    Item_GiftForTeam, Item_CollectDouble, Item_TeamLive, ItemInGame_UnDo, ItemInGame_AddGrid, None,
}
