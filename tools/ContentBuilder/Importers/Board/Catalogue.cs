/*
 * Reads the table of items into MergeData and the surplus list, and finds the id for an item's
 * name. The constructor goes through the recipes twice, first for the groups and then for the
 * abilities, because a line may name an item whose group stands further down. AddAbility takes the
 * first word of a line and leaves the rest to the method for that ability, which takes its words
 * from the same Words. Each id comes from Item, which checks the level against the group. ReadFor
 * gets the table through the import, so whatever names items is made again when the table changes.
 */
using System.Text;
using Pebblewick.ContentBuilder.Recipes;

namespace Pebblewick.ContentBuilder.Board;

/// <summary>
/// The source table of all items of the board. A group is a name, its number and how many levels it has; the lines below it say what its
/// items can do besides merging. An item is called by its group and level: "fruit_0".
/// </summary>
sealed class Catalogue
{
    /// <summary>Where it stands, from the folder of the content.</summary>
    const string Source = "datas/gamedatas/catalogue.items";

    /// <summary>What the keys of the names begin with.</summary>
    const string Key = "Item_";

    /// <summary>
    /// From the name of a group to its number, by which Data.groupConfig is keyed. AddGroup keeps
    /// both names and numbers unique.
    /// </summary>
    readonly Dictionary<string, int> m_groups = [];

    Catalogue(string file, string text)
    {
        List<Recipe> recipes = RecipeReader.Read(file, text);
        foreach (Recipe recipe in recipes)
            AddGroup(recipe);
        foreach (Recipe recipe in recipes)
        {
            foreach (Words line in recipe.Lines)
            {
                AddAbility(m_groups[recipe.Name], line);
                line.End();
            }
        }
    }

    public MergeData Data { get; } = new();

    /// <summary>Of which items an order takes so many back, once the story is told.</summary>
    public List<GenData.CoverTaskConfig> Surplus { get; } = [];

    /// <summary>For the importer of the table itself.</summary>
    public static Catalogue Read(Import import) => new(import.File, import.Text);

    /// <summary>For what names items.</summary>
    public static Catalogue ReadFor(Import import) => new($"content/{Source}", Encoding.UTF8.GetString(import.Content(Source)));

    /// <summary>The id of an item that a line names.</summary>
    public int Item(string name, Words line)
    {
        // Cut at the last "_", so a group may have one in its own name: "red_fruit_3" is level 3
        // of "red_fruit". Without any, cut is -1 and the test below ends before it slices the
        // name.
        int cut = name.LastIndexOf('_');
        if (cut < 0 || !m_groups.TryGetValue(name[..cut], out int group) || !int.TryParse(name[(cut + 1)..], out int level))
            throw line.Error($"There is no item \"{name}\".");
        return Item(group, level, line);
    }

    /// <summary>Whether a word can only be an item.</summary>
    public static bool IsItem(string word) => word.Contains('_');

    int Item(int group, int level, Words line)
    {
        // maxLevel is itself a level: a group with 5 levels has maxLevel 4 and takes 0 to 4.
        if (level < 0 || level > Data.groupConfig[group].maxLevel)
            throw line.Error($"Group {group} has no level {level}.");
        return MergeDataManager.GetMergeId(group, level);
    }

    void AddGroup(Recipe recipe)
    {
        Words head = recipe.Head;
        int group = Whole(head, "number");
        // Without "levels" a group has a single item, of level 0, and maxLevel is 0.
        int levels = (int)head.Number("levels", 1);
        head.End();
        if (!m_groups.TryAdd(recipe.Name, group))
            throw head.Error($"There is another \"{recipe.Name}\".");
        // "fruit" with 5 levels gets maxLevel 4, the name "Item_fruit_" and the resName "fruit_".
        if (!Data.groupConfig.TryAdd(group, new() { maxLevel = levels - 1, name = $"{Key}{recipe.Name}_", resName = $"{recipe.Name}_" }))
            throw head.Error($"There is another group {group}.");
    }

    void AddAbility(int group, Words line)
    {
        // Arguments are evaluated from left to right, so in the cases below the level is taken
        // from the line before the method for the ability reads on. Changing that order would
        // change which number is taken for the level.
        switch (line.Text())
        {
            // "produces" and "drops" both fill containerConfig; isAuto tells them apart later, as
            // when ItemValues picks the list of products.
            case "produces":
                Data.containerConfig.Add(Item(group, Whole(line, "level"), line), Producer(line));
                break;
            case "drops":
                Data.containerConfig.Add(Item(group, Whole(line, "level"), line), SelfWorkingProducer(line));
                break;
            case "makes":
                Data.factoryConfig.Add(Item(group, Whole(line, "level"), line), Factory(line));
                break;
            case "turns":
                Data.translatorConfig.Add(Item(group, Whole(line, "level"), line), Translator(line));
                break;
            case "grows":
                AddPlant(group, line);
                break;
            case "opens":
                Data.giftConfig.Add(Item(group, Whole(line, "level"), line), Gift(line));
                break;
            case "holds":
                AddCollectables(group, line);
                break;
            // Holds for the whole group: each level gets the same kind and the same unlockLevel.
            case "works":
                var kind = Enumerated<MergeData.SpecialGameItem>(line);
                int first = (int)line.Number("from", 0);
                for (int level = 0; level <= Data.groupConfig[group].maxLevel; level++)
                    Data.specialConfig.Add(Item(group, level, line), new() { item = kind, unlockLevel = first });
                break;
            case "breaks":
                Data.groupConfig[group].breakSound = line.Text();
                break;
            case "surplus":
                // The first number is the level, the second how many items.
                Surplus.Add(new() { itemId = Item(group, Whole(line, "level"), line), count = Whole(line, "number of items") });
                break;
            case var word:
                throw line.Error($"\"{word}\" is nothing that items can do.");
        }
    }

    MergeData.ContainerItem Producer(Words line)
    {
        // An initializer runs from top to bottom, so the order of these lines is the order in
        // which the words are asked for. That goes for the other initializers here too.
        var producer = new MergeData.ContainerItem
        {
            energy = (int)line.Number("energy", 1),
            times = (int)line.Number("stock", 0),
            cd = (int)line.Number("rest", 0),
            cdPart = (int)line.Number("parts", 1),
            emptyInit = line.Take("empty"),
        };
        // Comes before the products, so that the item behind "becomes" is taken before Products
        // gathers names of items.
        SetEnd(producer, line);
        producer.products = Products(line);
        bool rests = producer.overType == MergeData.ContainerItem.OverType.CD;
        // A missing stock or rest counts as 0 and is refused here. The rest matters only when the
        // producer ends in CD; one that goes away, bursts or becomes something else does without.
        if (producer.times < 1 || (rests && producer.cd < 1))
            throw line.Error("A producer needs a stock, and a rest unless it works once.");
        // With another end it would never fill, and so never give anything.
        if (producer.emptyInit && !rests)
            throw line.Error("What begins empty has to fill up, and so to rest.");
        return producer;
    }

    /// <summary>It puts its products around itself, and takes energy only where a tap sends them further.</summary>
    MergeData.ContainerItem SelfWorkingProducer(Words line)
    {
        var producer = new MergeData.ContainerItem
        {
            isAuto = true,
            energy = (int)line.Number("energy", 1),
            autoTimes = (int)line.Number("charges", 0),
            autoCd = (int)line.Number("rest", 0),
            emptyInit = line.Take("empty"),
            overType = line.Take("once") ? MergeData.ContainerItem.OverType.Destory : MergeData.ContainerItem.OverType.CD,
            autoProducts = Products(line),
        };
        // The same rule as in Producer, but for the fields with "auto", which are the ones that
        // count when isAuto is set.
        if (producer.autoTimes < 1 || (producer.overType == MergeData.ContainerItem.OverType.CD && producer.autoCd < 1))
            throw line.Error("What works by itself needs charges, and a rest unless it works once.");
        return producer;
    }

    /// <summary>What becomes of a producer that has given all: it rests, unless the line says another end.</summary>
    void SetEnd(MergeData.ContainerItem producer, Words line)
    {
        // Only one end is taken. When the line names none, overType keeps the value it was made
        // with.
        if (line.Take("once"))
            producer.overType = MergeData.ContainerItem.OverType.Destory;
        else if (line.Take("bursts"))
            producer.overType = MergeData.ContainerItem.OverType.Explode;
        else if (Becomes(line) is { value: > 0 } next)
            (producer.overType, producer.overItem) = (MergeData.ContainerItem.OverType.BecomeNew, next);
    }

    /// <summary>
    /// Without "becomes" the result is an empty item, not null; SetEnd sees by its value that there
    /// is no successor.
    /// </summary>
    MergeData.ProductItem Becomes(Words line) => line.Take("becomes") ? new() { mergeId = Item(line.Text(), line), value = 1 } : new();

    MergeData.FactoryItem Factory(Words line)
    {
        // Read as the number of products, then "in", "becomes" and "gives". Without "in" the delay
        // is 0, which the next line refuses.
        var factory = new MergeData.FactoryItem { count = Whole(line, "number of products"), delay = (int)line.Number("in", 0), becomeItem = Becomes(line), products = Products(line) };
        return factory is { count: > 0, delay: > 0 } ? factory : throw line.Error("A factory makes so many products \"in\" so many seconds.");
    }

    MergeData.TranslatorItem Translator(Words line)
    {
        // The item to be turned comes first and without a word before it; one of it is used.
        // "into" and "times" have 0 for missing, which is refused below.
        var translator = new MergeData.TranslatorItem
        {
            material = new() { mergeId = Item(line.Text(), line), value = 1 },
            count = (int)line.Number("into", 0),
            times = (int)line.Number("times", 0),
            becomeItem = Becomes(line),
            products = Products(line),
        };
        return translator is { count: > 0, times: > 0 } ? translator : throw line.Error("It turns an item \"into\" so many others, and does so a number of \"times\".");
    }

    /// <summary>The energy for each level but the last.</summary>
    void AddPlant(int group, Words line)
    {
        // Stops before maxLevel, since the highest item has nothing to grow into. A group of 4
        // levels needs 3 numbers, for the levels 0, 1 and 2.
        for (int level = 0; level < Data.groupConfig[group].maxLevel; level++)
            Data.growConfig.Add(Item(group, level, line), new() { energy = Whole(line, "energy for each level but the last") });
    }

    /// <summary>With "draws" the numbers are weights, else each product comes as often as it says.</summary>
    MergeData.GiftItem Gift(Words line)
    {
        // "draws 3" gives ByWeight with times 3; without the word it is ByCount with times 0.
        int draws = (int)line.Number("draws", 0);
        return new()
        {
            type = draws > 0 ? MergeData.ProductType.ByWeight : MergeData.ProductType.ByCount,
            times = draws,
            lockTime = (int)line.Number("locked", 0),
            products = Products(line),
        };
    }

    List<MergeData.ProductItem> Products(Words line)
    {
        List<MergeData.ProductItem> products = [];
        if (!line.Take("gives"))
            throw line.Error("It \"gives\" nothing.");
        // Numbers are let in beside items because the two come in pairs: "fruit_0 3 fruit_1 1"
        // makes two products with the values 3 and 1.
        List<string> words = line.Several(static word => IsItem(word) || int.TryParse(word, out _));
        for (int i = 0; i < words.Count; i += 2)
        {
            // Finds a last item without a number, and also two items in a row: in "fruit_0 fruit_1
            // 2" the second word is no number, so the error names "fruit_0".
            if (i + 1 == words.Count || !int.TryParse(words[i + 1], out int count) || count < 1)
                throw line.Error($"\"{words[i]}\" needs a number behind it.");
            products.Add(new() { mergeId = Item(words[i], line), value = count });
        }
        // A "gives" with nothing behind it gets here with an empty list.
        return products.Count > 0 ? products : throw line.Error("It gives nothing.");
    }

    /// <summary>One number for each level; what holds 0 can only be merged.</summary>
    void AddCollectables(int group, Words line)
    {
        var kind = Enumerated<MergeData.CollectType>(line);
        // Goes up to maxLevel itself, unlike AddPlant. Each level has to have its number, even if
        // it is 0: "0 5 10" for three levels adds entries for the levels 1 and 2 only.
        for (int level = 0; level <= Data.groupConfig[group].maxLevel; level++)
        {
            int count = Whole(line, "amount for each level");
            if (count > 0)
                Data.collectConfig.Add(Item(group, level, line), new() { type = kind, count = count });
        }
    }

    /// <summary>
    /// For numbers that must be there. Those with a word of their own are read by Number with a
    /// default instead.
    /// </summary>
    static int Whole(Words words, string what) => (int)(words.Number() ?? throw words.Error($"A {what} is missing."));

    /// <summary>
    /// Upper and lower case count. The error lists the names that would do, as they stand in the
    /// enum of the game.
    /// </summary>
    static T Enumerated<T>(Words line) where T : struct, Enum =>
        line.Text() is var word && Enum.TryParse(word, out T value) ? value : throw line.Error($"\"{word}\" is none of {string.Join(", ", Enum.GetNames<T>())}.");
}
