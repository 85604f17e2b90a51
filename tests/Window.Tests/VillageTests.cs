/*
 * Plays one evening in the village from a prepared save: an upgrade raises the level, new ground
 * opens, one villager's request is left open and another's is completed. Begin and Change set up
 * the save, Play runs the script against the game, and Stored then shows what the game has kept.
 * The script depends on the prepared numbers, so they have to change together.
 */
namespace Pebblewick.Window.Tests;

/// <summary>The village while it is restored.</summary>
public sealed class VillageTests : Journey
{
    [WindowFact]
    public void A_level_opens_the_next_part_of_the_village_and_people_ask_and_thank_and_take_a_no()
    {
        Begin(level: 8);
        const int clues = 101, biscuits = 201;
        Change(static () =>
        {
            // One point short of the next level, so that a single upgrade is enough to reach it.
            DB.SetInt("MergeExp", Level(8).exp - 1);
            DB.SetInt("UserStar", 100);
            ArchiveLoader.Save("MapBuildingArchive_1", new MapBuildingArchive { buildings = new() { [1] = new() { id = 1, level = 3 } } });
            ArchiveLoader.Save("MissionArchive_Collect", new MissionArchive_Collect { currentMission = new() { missionId = clues, score = 15 } });
        });
        // Each until waits for the screen that the next tap needs. The upgrade leads to level 9,
        // and only that brings up the tip of building 8. The request for biscuits is opened,
        // talked through and closed without being fulfilled, while the one for clues is handed in.
        Play($"""
            tap UILogin/BtnLogin
            until UIHud
            answer all
            tap MapUI_BuildingTip_2/m_buttonUpgrade
            until MapUI_BuildingInfo
            wait 1
            tap MapUI_BuildingInfo/m_buttonUpgrade
            until UIDialog
            tap UIDialog/m_buttonSkip
            until UILevelUp/LevelText 9
            wait 1
            tap UILevelUp/Board
            wait 1
            shot 16-clouds.png
            until MapUI_BuildingTip_8
            answer all
            drag 640 900 640 1300   # to the quay, wherever the new zone has left the camera
            tap MapUI_MissionTip_{biscuits}/m_buttonMission
            until MapUI_MissionInfo_Task
            wait 1
            shot 17-asked.png
            tap MapUI_MissionInfo_Task/m_buttonMission
            until UIDialog
            tap UIDialog/m_buttonSkip
            until no UIDialog
            tap MapUI_MissionInfo_Task/m_buttonClose
            until no MapUI_MissionInfo_Task
            wait 1
            tap MapUI_MissionTip_{clues}/m_buttonMission
            until MapUI_MissionInfo_Collect
            wait 1
            tap MapUI_MissionInfo_Collect/m_buttonMission
            until no MapUI_MissionTip_{clues}
            """);
        // The request that was closed must still be waiting, and the one handed in must count as
        // finished.
        Assert.Equal([biscuits], GameSerialization.FromEngineJson<MissionArchive_Task>(Stored(nameof(MissionArchive_Task), ""))!.currentMissions);
        Assert.Equal([clues], GameSerialization.FromEngineJson<MissionArchive_Collect>(Stored(nameof(MissionArchive_Collect), ""))!.finishMissions);
    }
}
