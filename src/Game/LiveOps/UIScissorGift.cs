/*
 * Gives the weekly gift window another type, with everything inherited from UIWeeklyGift.
 */
namespace Pebblewick;

public sealed class UIScissorGift : UIWeeklyGift;
