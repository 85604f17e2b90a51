namespace Pebblewick;

partial class DialogConfigData
{
    /// <summary>All that is said about a building or a mission.</summary>
    public sealed class DialogGroup
    {
        public int groupId;
        public List<DialogData> datas = [];

        public DialogData? FindDataByIndex(int index)
        {
            if (index >= 0 && index < datas.Count)
                return datas[index];
            GameDebug.LogError("DialogSettingData", $"未找到指定索引的对话数据，groupId:{groupId} index：{index}");
            return null;
        }

        /// <summary>The entry after this one. Where nobody speaks any more, the entry only keeps its place, since saves hold the numbers.</summary>
        public int FindNext(int index)
        {
            do
                index++;
            while (index < datas.Count && datas[index].contents.Count == 0);
            return index;
        }

        /// <param name="triggerItem">What happened; without it the type alone decides.</param>
        /// <returns>-1 when nothing is said about it.</returns>
        public int FindIndexByTrigger(TriggerType type, TriggerItem? triggerItem) =>
            datas.FindIndex(data => triggerItem == null ? data.trigger.type == type : data.trigger.Equals(triggerItem));
    }

    /// <summary>What makes people speak.</summary>
    public sealed class TriggerItem
    {
        public TriggerType type;
        public int buildingId, buildingLevel, zoneId;

        /// <summary>Whether both are the same event. Most types have only one.</summary>
        public bool Equals(TriggerItem? item) => item?.type == type && type switch
        {
            TriggerType.UpgradeBuilding => item.buildingId == buildingId && item.buildingLevel == buildingLevel,
            TriggerType.UnlockBuilding => item.buildingId == buildingId,
            TriggerType.UnlockZone => item.zoneId == zoneId,
            _ => true,
        };
    }
}
