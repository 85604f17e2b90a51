/*
 * Turns map recipes into the JSON tables that describe each map, its buildings and its dialogs,
 * and one price sheet for all maps together. Import makes a MapBook for each recipe, whose
 * constructor reads the head, then line after line, and at last works out the camera borders.
 * Lines depend on those before them: a building joins the last zone, and levels and talk join the
 * last building. The land gives the size of the map and the places of its buildings, and the
 * catalogue turns item names into items.
 */
using System.Numerics;
using System.Text;
using Pebblewick.ContentBuilder.Board;
using Pebblewick.ContentBuilder.Recipes;
using Pebblewick.Engine;
using static Pebblewick.MapDataConfig;

namespace Pebblewick.ContentBuilder.Maps;

/// <summary>
/// The maps: their zones and buildings, what these cost, and who speaks when. A recipe is a map. Buildings stand where the land of the map has
/// them.
/// </summary>
sealed class MapsImporter : Importer
{
    /// <summary>So many stars bring a point of experience.</summary>
    const int StarsPerExp = 100;

    /// <summary>From the middle of a cloud to its upper edge.</summary>
    const float CloudHeight = 300;

    /// <summary>Above the last land the camera sees so much of the clouds behind it. High houses there need that, under the counters and as they land.</summary>
    const float Sky = 210;

    const string BigEffect = "321_BuildingUpgrading_Big", SmallEffect = "321_BuildingUpgrading_Small";

    public override string Ending => ".maps";
    public override bool UsesGame => true;

    public override void Import(Import import)
    {
        // Catalogue and sheet are shared by all maps. Each MapBook adds its rows to the sheet,
        // which is why that is written only after the loop.
        Catalogue catalogue = Catalogue.ReadFor(import);
        JsonTemplate<GenData.BuildingConfig> sheet = new();
        foreach (Recipe recipe in RecipeReader.Read(import.File, import.Text))
        {
            // Land.Read takes the map number from the head of the recipe, so it has to run before
            // the MapBook reads the rest of that head.
            var map = new MapBook(recipe, Land.Read(import, recipe), catalogue, sheet);
            Write(nameof(MapDataConfig), map.Data);
            Write(nameof(MapBuildingConfig), map.Buildings);
            Write(nameof(DialogConfigData), map.Dialogs);

            void Write(string table, object data) => import.Write($"{table}_{map.Id}.json", Encoding.UTF8.GetBytes(EngineJson.Write(data)));
        }
        import.Write("BuildingConfigNormal.json", Encoding.UTF8.GetBytes(EngineJson.Write(sheet)));
    }

    /// <summary>One map while it is read.</summary>
    sealed class MapBook
    {
        readonly Land m_land;
        readonly Catalogue m_catalogue;
        readonly JsonTemplate<GenData.BuildingConfig> m_sheet;
        readonly string m_name;
        /// <summary>
        /// The zone and the building read last. Lines that follow refer to them, and both are null
        /// until the first one comes.
        /// </summary>
        ZoneConfig? m_zone;
        MapBuildingConfig.BuildingConfig? m_building;
        /// <summary>
        /// m_clouds counts the zones that open at a level and numbers their cloud templates from 1.
        /// m_level counts the levels of the current building and starts again with each building.
        /// </summary>
        int m_clouds, m_level;

        public MapBook(Recipe recipe, Land land, Catalogue catalogue, JsonTemplate<GenData.BuildingConfig> sheet)
        {
            (m_land, m_catalogue, m_sheet, m_name, Id) = (land, catalogue, sheet, recipe.Name, land.Map);
            ReadHead(recipe.Head);
            Dialogs.backdrop = $"talk_{m_name}";
            Data.decos.Add(new() { template = $"MapLand_{Id}", mapLayer = EMapLayer.Building });
            foreach (Words line in recipe.Lines)
            {
                Read(line);
                line.End();
            }
            // Borders need all zones and the zoom from the head, so they come last.
            AddBorders();
        }

        public int Id { get; }
        public MapDataConfig Data { get; } = new();
        public MapBuildingConfig Buildings { get; } = new();
        public DialogConfigData Dialogs { get; } = new();

        /// <summary>
        /// What the head leaves out keeps the value that a new MapDataConfig has. The zoom limits
        /// are a little wider than the idle ones: from 400 to 1000 allows 340 to 1080.
        /// </summary>
        void ReadHead(Words head)
        {
            CameraZoom zoom = Data.cameraZoom;
            zoom.defaultHeight = head.Number("zoom", zoom.defaultHeight);
            zoom.idleMinHeight = head.Number("from", zoom.idleMinHeight);
            zoom.idleMaxHeight = head.Number("to", zoom.idleMaxHeight);
            (zoom.zoomMinHeight, zoom.zoomMaxHeight) = (zoom.idleMinHeight * .85f, zoom.idleMaxHeight * 1.08f);
            Data.isUserWater = head.Take("sea");
            Data.defaultPosition = new(Place(head, "at") ?? default, 0);
            head.End();
        }

        /// <summary>
        /// The first word chooses the reader. For "begins", DialogsOf is evaluated before the
        /// trigger and throws if there is no building yet, so m_building can't be null behind it.
        /// "welcome" needs no building: its talk goes to building group 1.
        /// </summary>
        void Read(Words line)
        {
            if (line.Take("zone"))
                AddZone(line);
            else if (line.Take("building"))
                AddBuilding(line);
            else if (line.Take("level"))
                AddLevel(line);
            else if (line.Take("begins"))
                Talk(DialogsOf(line), new() { type = DialogConfigData.TriggerType.UpgradeBuilding, buildingId = m_building!.id }, $"{Key(line)}_0", line);
            else if (line.Take("silent"))
                DialogsOf(line).datas.Add(new() { trigger = new() { type = DialogConfigData.TriggerType.Ftue } });
            else if (line.Take("welcome"))
                Talk(Group(Dialogs.buildingGroups, 1), new() { type = DialogConfigData.TriggerType.EnterMap }, $"Story_{m_name}", line);
            else if (line.Take("mission"))
                AddMission(line);
            else if (line.Take("end"))
                AddEnd(line);
            else if (line.Take("story"))
                Dialogs.beginData = new() { image1 = line.Text(), image2 = line.Text(), image3 = line.Text() };
            else
                throw line.Error("A line is a zone, a building, a level of it, a mission, or what people say.");
        }

        void AddZone(Words line)
        {
            // Zones are numbered from 0 in the order of the recipe, and the number is also their
            // key.
            int id = Data.zones.Count;
            // Without "opens" a zone takes the level of the zone before it, or 1 if it is the
            // first. After a zone that opens at 5, a plain one has 5, too. There is one building
            // group, which AddBuilding fills.
            m_zone = new() { id = id, unLockLevel = m_zone?.unLockLevel ?? 1, buildingGroups = [new()] };
            if (line.Take("opens"))
            {
                m_clouds++;
                m_zone.unLockLevel = (int)(line.Number() ?? throw line.Error("\"opens\" says at which level the zone opens."));
                m_zone.cloudTemplate = $"Cloud_{Id}_{m_clouds}";
                m_zone.cloudPos = Place(line, "cloud") ?? throw line.Error("A zone that opens at a level lies under a cloud until then.");
                // Without a place of its own the label lies on the cloud.
                m_zone.cloudUIPos = Place(line, "label") ?? m_zone.cloudPos;
                m_zone.unlockPos = Place(line, "at") ?? default;
                m_zone.unlockZoom = line.Number("near", 0);
            }
            if (line.Take("after"))
            {
                string first = line.Text();
                // This zone has no buildings yet, so the search finds those of zones above it. It
                // compares template names, which is why AddBuilding has to make them with Template
                // as well.
                m_zone.unlockBuildingId = Data.decos.Find(deco => deco.type == DecoType.Building && deco.template == Template(first))?.configId
                    ?? throw line.Error($"No earlier zone has a building \"{first}\".");
            }
            Data.zones.Add(id, m_zone);
        }

        /// <summary>
        /// The camera sees the clouds over closed zones, but not the land far behind them. It always has room for its first view, and for
        /// all of the width, beside which a wide window sees the sides.
        /// </summary>
        void AddBorders()
        {
            // The middle of the land is the origin and y grows upwards, so the land reaches from
            // -half to half.
            Vector2 half = m_land.Size / 2;
            // A top border has to lie more than two default camera heights above the lower edge.
            // With a land 4000 high and a default height of 900 that is -200: a cloud at -600 ends
            // at -300 and is passed over.
            float least = 2 * Data.cameraZoom.defaultHeight - half.Y;
            // Levels go upwards, so that each border can be compared with the one before.
            foreach (int level in Data.zones.Values.Select(static zone => zone.unLockLevel).Distinct().Order())
            {
                // The lowest upper edge among the clouds still closed at this level, or the top of
                // the land if that is lower. With half.Y 2000 and clouds at 500 for level 3 and
                // 1200 for level 5, the top is 800 at level 1, 1500 at level 3 and 2000 at level
                // 5.
                float top = Data.zones.Values.Where(zone => zone.unLockLevel > level).Select(static zone => zone.cloudPos.Y + CloudHeight).Where(cloud => cloud > least).Append(half.Y).Min();
                // A level that moves nothing gets no entry. The first one is always added, as
                // there is none to compare it with.
                if (Data.borderConfigs.LastOrDefault()?.MaxY != top)
                    Data.borderConfigs.Add(new() { openLevel = level, MinX = -half.X, MaxX = half.X, MinY = -half.Y, MaxY = top });
            }
            // At the highest level no zone is closed, so the last entry ends at the top of the
            // land, and it alone is raised: 2000 becomes 2210. Doing this inside the loop would
            // upset the comparison of tops.
            Data.borderConfigs[^1].MaxY += Sky;
            Data.sides = m_land.Sides;
        }

        static string Template(string building) => $"Building_{building}";

        void AddBuilding(Words line)
        {
            string name = line.Text();
            int id = (int)(line.Number() ?? throw line.Error("A building has a name and a number."));
            string effect = line.Take("small") ? SmallEffect : BigEffect;
            // Key relies on the prefix "Building_" in this name to make the keys of the dialogs.
            m_building = new() { id = id, name = $"Building_{name}", upgradeEffect = effect, zoom = line.Number("near", Data.cameraZoom.defaultHeight) };
            // TryAdd refuses a number that another building of this map has. The zone is checked
            // first, so nothing is added without one.
            if (m_zone == null || !Buildings.buildings.TryAdd(id, m_building))
                throw line.Error("A building stands in a zone, and has a number of its own.");
            m_level = 0;
            Vector2 place = m_land.PlaceOf(name, line);
            // Only the first building of a zone without a cloud sets this, so the check has to
            // come before the building joins the group.
            if (m_zone.cloudTemplate.Length == 0 && m_zone.buildingGroups[0].buildings.Count == 0)
                m_zone.cloudUIPos = place;   // the camera goes there when its turn has come
            m_zone.buildingGroups[0].buildings.Add(id);
            Data.decos.Add(new() { type = DecoType.Building, configId = id, template = Template(name), mapPos = place, mapLayer = EMapLayer.Building, zoneId = m_zone.id });
        }

        void AddLevel(Words line)
        {
            if (m_building == null)
                throw line.Error("A level belongs to a building.");
            m_level++;
            // One price for each step of the level, in order.
            List<int> prices = [.. line.Several(static word => int.TryParse(word, out _)).Select(int.Parse)];
            // int.TryParse also accepts zero and negative numbers, so these are turned away here.
            if (prices.Count == 0 || prices.Exists(static price => price < 1))
                throw line.Error("A level begins with the stars that its steps cost.");
            // The talk of a level is added at the end of this method, so at level 1 a talk of this
            // type comes from "begins". The check sees it only if that line stands above the
            // level.
            if (m_level == 1 && prices.Count == 1 && DialogsOf(line).datas.Exists(static talk => talk.trigger.type == DialogConfigData.TriggerType.UpgradeBuilding))
                throw line.Error("What is said as a building \"begins\" follows its first step, so its first level needs two.");
            Dictionary<int, int> materials = line.Take("needs") ? Materials(line) : [];
            string reward = "";
            int count = 0;
            if (line.Take("gives"))
            {
                reward = $"{m_catalogue.Item(line.Text(), line)}";
                count = (int)(line.Number() ?? 1);
            }
            // Each step is a row. Level 1 with the prices 250 and 90 gives a first row with the
            // name, the reward and 2 exp, and a second with an empty name, no reward, 1 exp as the
            // least, and the materials.
            for (int step = 0; step < prices.Count; step++)
            {
                bool isLast = step == prices.Count - 1;
                m_sheet.values.Add(new()
                {
                    name = step == 0 ? $"{m_building.name} {m_level}" : "", exp = Math.Max(1, prices[step] / StarsPerExp), cost_coin = prices[step],
                    reward_id = step == 0 ? reward : "", reward_count = step == 0 ? count : 0, map_id = Id, building_id = m_building.id,
                    cost_item72 = Need(72), cost_item73 = Need(73), cost_item74 = Need(74), cost_item75 = Need(75),
                });

                // Materials are keyed by merge group. A group that the level doesn't name costs 0,
                // and so does each step before the last.
                int Need(int group) => isLast ? materials.GetValueOrDefault(group) : 0;
            }
            if (line.Take("talk"))
                Talk(DialogsOf(line), new() { type = DialogConfigData.TriggerType.UpgradeBuilding, buildingId = m_building.id, buildingLevel = m_level }, $"{Key(line)}_{m_level}", line);
        }

        /// <summary>How many of the highest items of each material the last step of a level takes.</summary>
        Dictionary<int, int> Materials(Words line)
        {
            Dictionary<int, int> materials = [];
            // Goes on while a material comes next, as in "wood 3 brick 2". The item "wood_0"
            // serves to find the merge group of wood. Naming a material twice makes Add throw.
            while (line.Several(static word => word is "wood" or "brick" or "stone" or "glass") is [var name, ..])
                materials.Add(MergeDataManager.GetMergeGroupId(m_catalogue.Item($"{name}_0", line)), (int)(line.Number() ?? throw line.Error("A material needs a number behind it.")));
            return materials.Count > 0 ? materials : throw line.Error("Buildings need wood, brick, stone and glass.");
        }

        void AddMission(Words line)
        {
            int id = (int)(line.Number() ?? throw line.Error("A mission has a number."));
            bool isOrder = line.Take("order");
            // A mission above the first zone goes to zone 0.
            Data.decos.Add(new()
            {
                type = isOrder ? DecoType.MissionTask : DecoType.MissionCollect, configId = id, template = $"Mission_{id}",
                mapPos = Place(line, "at") ?? throw line.Error("A mission stands somewhere."), mapLayer = EMapLayer.Building, zoneId = m_zone?.id ?? 0,
            });
            // The group is made even if nobody speaks about the mission.
            DialogConfigData.DialogGroup group = Group(Dialogs.missionGroups, id);
            if (line.Take("accept"))
                Talk(group, new() { type = DialogConfigData.TriggerType.AcceptMission }, $"Story_mission_{id}_1", line);
            if (line.Take("finish"))
                Talk(group, new() { type = DialogConfigData.TriggerType.FinishMission }, $"Story_mission_{id}_2", line);
        }

        void AddEnd(Words line)
        {
            Dialogs.finishData.finishImg = line.Text();
            int texts = (int)(line.Number() ?? 1);
            // Without a number there is one text. With 3 the keys end in _end_1, _end_2 and
            // _end_3.
            Dialogs.finishData.finishTexts = [.. Enumerable.Range(1, texts).Select(number => $"Story_{m_name}_end_{number}")];
        }

        /// <summary>
        /// "Building_mill" becomes "Story_mill", to which the callers add the level, or 0 for
        /// "begins", and Talk the number of the speech.
        /// </summary>
        string Key(Words line) => m_building == null ? throw line.Error("They speak about a building.") : m_building.name.Replace("Building_", "Story_", StringComparison.Ordinal);

        DialogConfigData.DialogGroup DialogsOf(Words line) => m_building == null ? throw line.Error("They speak about a building.") : Group(Dialogs.buildingGroups, m_building.id);

        /// <summary>
        /// Finds the group or adds an empty one, so several lines about one building or mission
        /// gather in the same group.
        /// </summary>
        static DialogConfigData.DialogGroup Group(SerializableDictionary<int, DialogConfigData.DialogGroup> groups, int id)
        {
            if (!groups.TryGetValue(id, out DialogConfigData.DialogGroup? group))
                groups.Add(id, group = new() { groupId = id });
            return group;
        }

        /// <summary>Reads who speaks, one after another: the first from the left, another from the right.</summary>
        static void Talk(DialogConfigData.DialogGroup group, DialogConfigData.TriggerItem trigger, string key, Words line)
        {
            // Speakers end at a word that begins another part of the line. In "accept cook smith
            // finish cook" the first talk has two speeches, and "finish" is left for AddMission to
            // take. Such words can't name a speaker.
            List<string> speakers = line.Several(static word => word is not ("finish" or "accept" or "gives" or "at"));
            if (speakers.Count == 0)
                throw line.Error("Somebody has to speak.");
            // Speeches are numbered from 1 behind the key. Whoever speaks first stands at the left
            // each time, and all others at the right.
            group.datas.Add(new()
            {
                trigger = trigger,
                contents =
                [
                    .. speakers.Select((speaker, number) => new DialogConfigData.DialogItem
                    {
                        role = speaker, anchor = speaker == speakers[0] ? DialogConfigData.HeadAnchor.Left : DialogConfigData.HeadAnchor.Right, content = $"{key}_{number + 1}",
                    }),
                ],
            });
        }

        /// <summary>
        /// Null means that the word is missing, and the caller chooses between a default and an
        /// error. Once the word is there, both numbers have to follow.
        /// </summary>
        static Vector2? Place(Words line, string word) =>
            line.Take(word) ? new(line.Number() ?? throw line.Error($"\"{word}\" needs a place."), line.Number() ?? throw line.Error($"\"{word}\" needs a place.")) : null;
    }
}
