/*
 * Checks how a group of dialogues is searched, by what happened and by index. Four entries with
 * different triggers stand in one group, and a table pairs a trigger type and an optional event
 * with the expected index, -1 where nothing fits. One loop runs the table, and the last lines ask
 * for an index beyond the end.
 */
using Pebblewick.TestHost;
using static Pebblewick.DialogConfigData;

namespace Pebblewick.Tests.Map;

public class DialogConfigDataTests
{
    [Fact]
    public void People_speak_about_what_happened() => Fresh.Game(static game =>
    {
        TriggerItem Build(int id, int level) => new() { type = TriggerType.UpgradeBuilding, buildingId = id, buildingLevel = level };
        TriggerItem Unlock(int id, int level) => new() { type = TriggerType.UnlockBuilding, buildingId = id, buildingLevel = level };
        var group = new DialogGroup
        {
            groupId = 3,
            datas = [new() { trigger = Build(1, 2) }, new() { trigger = Unlock(1, 0) }, new() { trigger = new() { type = TriggerType.UnlockZone, zoneId = 4 } }, new() { trigger = new() { type = TriggerType.EnterMap } }],
        };
        (TriggerType Type, TriggerItem? Event, int Index)[] cases =
        [
            (TriggerType.UpgradeBuilding, null, 0),
            (TriggerType.UpgradeBuilding, Build(1, 2), 0),
            (TriggerType.UpgradeBuilding, Build(1, 3), -1),
            (TriggerType.UnlockBuilding, Unlock(1, 5), 1),
            (TriggerType.UnlockBuilding, Unlock(2, 0), -1),
            (TriggerType.UnlockZone, new() { type = TriggerType.UnlockZone, zoneId = 5 }, -1),
            (TriggerType.EnterMap, new() { type = TriggerType.EnterMap, zoneId = 5 }, 3),
            (TriggerType.Ftue, null, -1),
        ];
        // An upgrade must match in building and level, an unlocked building in its id alone: level
        // 5 still finds the entry with level 0. Without an event the type is enough. The type
        // stands on both sides so that a failure names its case.
        foreach ((TriggerType type, TriggerItem? happened, int index) in cases)
            Assert.Equal((type, index), (type, group.FindIndexByTrigger(type, happened)));
        // Four entries end at index 3, so 4 gives null and one line of error.
        Assert.Null(group.FindDataByIndex(4));
        Assert.EndsWith("未找到指定索引的对话数据，groupId:3 index：4", Assert.Single(game.ErrorLines));
    });
}
