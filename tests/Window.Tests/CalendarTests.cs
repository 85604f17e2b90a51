/*
 * Plays one daily sign-in through the interface: sign-in data is saved first, a script then logs
 * in, claims the day and opens the chest, and the stored data is read back and checked.
 */
namespace Pebblewick.Window.Tests;

/// <summary>What a day begins with.</summary>
public sealed class CalendarTests : Journey
{
    [WindowFact]
    public void The_calendar_celebrates_a_day_and_opens_its_chest()
    {
        Begin(level: 6);
        // Must come before the login tap in the script, as the calendar shows up after it. With 11
        // days counted, this claim is the twelfth.
        Change(static () => ArchiveLoader.Save("RewardCalender_SignIn", new RewardCalenderManager.SignInData { m_totalSignDays = 11, m_getRewardReocrd = [0] }));
        // UINewItem comes twice, first with the day's gift and then with the chest, so the waits
        // for Stamp and Spark keep the two apart.
        Play("""
            tap UILogin/BtnLogin
            until UIRewardCalender/ClaimBtn
            wait 1
            shot 18-calendar.png
            tap UIRewardCalender/ClaimBtn
            until UINewItem
            wait .3
            shot 18-gift.png
            tap UINewItem/Board
            until UIRewardCalender/Stamp
            shot 18-stamped.png
            until UIRewardCalender/Spark
            wait .5
            shot 18-counted.png
            until UINewItem/Box_Close
            wait 1
            tap UINewItem/Board
            until UINewItem/UIEffect_NewItem_BoxIdle
            wait .3
            shot 18-chest.png
            tap UINewItem/Board
            until UIRewardCalender/TextClaimTip
            wait 1
            shot 18-tomorrow.png
            tap UIRewardCalender/m_buttonClose
            until no UIRewardCalender
            """);
        RewardCalenderManager.SignInData days = GameSerialization.FromEngineJson<RewardCalenderManager.SignInData>(Stored("RewardCalender_SignIn", ""))!;
        Assert.Equal((12, 1), (days.m_totalSignDays, days.m_sustainSignDays));
        // The saved record held only 0, so the 1 was added during the script.
        Assert.Contains(1, days.m_getRewardReocrd);
    }
}
