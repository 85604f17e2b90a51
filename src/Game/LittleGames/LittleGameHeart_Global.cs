/*
 * Hands each question and each change on to HeartManager and keeps no count of its own, so little
 * games that use this class draw on one shared store. Loading, the frame update, the daily reset
 * and Clear stay the empty methods of the base class; the end of a little game therefore takes
 * nothing from the player's energy here.
 */
namespace Pebblewick;

/// <summary>The game spends the player's energy.</summary>
public sealed class LittleGameHeart_Global : LittleGameHeart
{
    public override int HeartCount => HeartManager.heartCount;
    public override bool IsFullHeart => HeartManager.IsFullHeart();
    public override string GetHeartTimeStr() => HeartManager.GetHeartTimeStr();
    public override bool CanUseHeart(int count) => HeartManager.CanUseHeart(count);
    public override void UseHeart(string source, int count, bool refresh) => HeartManager.UseHeart(source, count, refresh);
    public override void AddHeart(int count, string source, bool refresh) => HeartManager.AddHeart(count, source, refresh);
    public override int GetBuyPrice() => HeartManager.GetBuyPrice();
    public override int GetBuyGetCount() => HeartManager.GetBuyGetCount();
    public override void OnBuyHeart() => HeartManager.OnBuyHeart();
    public override string GetAdsLogicPoint() => HeartManager.GetAdsLogicPoint();
    public override ShowResult GetAdsResult() => HeartManager.GetAdsResult();
    public override int GetAdsHeartCount() => HeartManager.GetAdsHeartCount(plus: false);
    public override void OnWatchAds() => HeartManager.OnWatchAds();
}
