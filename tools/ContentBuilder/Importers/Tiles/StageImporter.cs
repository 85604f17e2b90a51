/*
 * Turns each numbered recipe into a stage and writes it as JSON. Read walks the lines and gives
 * them to the current Part, which places tiles and counts them as it goes; "then" closes that part
 * and begins the next. End checks the counts, which only add up once all rows and stacks are in,
 * so a part joins the stage only through it.
 */
using System.Text;
using Pebblewick.ContentBuilder.Recipes;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Tiles;

/// <summary>The stages of the tile game, drawn as they lie: a line is a row of half tiles, a word in it a layer, the ground first.</summary>
sealed class StageImporter : Importer
{
    const char Nothing = '.', Drawn = 'x', FirstColour = 'a', LastColour = 's';
    const int Alike = TileTray.Alike, MostColours = 18;

    public override string Ending => ".stages";
    public override bool UsesGame => true;

    public override void Import(Import import)
    {
        foreach (Recipe recipe in RecipeReader.Read(import.File, import.Text))
        {
            if (recipe.ForAll)
                continue;
            if (!int.TryParse(recipe.Name, out int number) || number < 1)
                throw recipe.Head.Error($"\"{recipe.Name}\" is no number of a stage.");
            StageData stage = Read(recipe);
            import.Write($"stage{number}_1.json", Encoding.UTF8.GetBytes(EngineJson.Write(stage)));
        }
    }

    static StageData Read(Recipe recipe)
    {
        var stage = new StageData();
        Part part = Begin(recipe.Head);
        foreach (Words line in recipe.Lines)
        {
            if (line.Take("then"))
            {
                stage.stageParts.Add(part.End());
                part = Begin(line);
                continue;
            }
            if (line.Take("stack"))
                part.AddStack(line);
            else
                part.AddRow(line.Several(static _ => true), line);
            line.End();
        }
        stage.stageParts.Add(part.End());
        return stage;
    }

    /// <summary>
    /// Colours and seed stand on the recipe's head for the first part and on the "then" line for
    /// later ones.
    /// </summary>
    static Part Begin(Words head)
    {
        var part = new Part(head, (int)head.Number("colours", 0), (int)head.Number("seed", 0));
        head.End();
        return part;
    }

    /// <summary>A part as far as it was read.</summary>
    sealed class Part(Words head, int colours, int seed)
    {
        readonly StagePart m_part = new() { ColorCount = colours, Seed = seed };
        /// <summary>
        /// Tiles of each fixed colour, by the value that Value gives: 'a' is 1 and 's' is 19, so
        /// entry 0 stays 0.
        /// </summary>
        readonly int[] m_fixed = new int[LastColour - FirstColour + 2];
        int m_rows, m_tiles;

        public void AddRow(List<string> layers, Words line)
        {
            // The first row decides how many layers the part has; later rows must have as many. A
            // word may be shorter than the full width, and the places after it are left untouched.
            if (m_rows == 0)
                m_part.BlockSettings.AddRange(layers.Select(static _ => new TavroBlockLayer()));
            if (layers.Count != m_part.BlockSettings.Count || layers.Exists(layer => layer.Length > GameUitil.BlockCountX))
                throw line.Error($"A row needs {m_part.BlockSettings.Count} layers of at most {GameUitil.BlockCountX} places.");
            if (m_rows == GameUitil.BlockCountY)
                throw line.Error($"There are only {GameUitil.BlockCountY} rows.");
            for (int z = 0; z < layers.Count; z++)
            {
                for (int x = 0; x < layers[z].Length; x++)
                {
                    int value = Value(layers[z][x], line);
                    // Checked before the tile is stored, against those already read.
                    if (value > 0 && Overlaps(z, x, m_rows))
                        throw line.Error($"The tile at place {x + 1} of layer {z + 1} lies within another one.");
                    m_part.BlockSettings[z][x, m_rows] = value;
                }
            }
            m_rows++;
        }

        /// <summary>"stack 6 left at 3 14": how many, to which side they peep out, and where the first one lies.</summary>
        public void AddStack(Words line)
        {
            int count = (int)(line.Number() ?? throw line.Error("How many tiles has the stack?"));
            if (!Enum.TryParse(line.Text(), ignoreCase: true, out TileDirection side))
                throw line.Error("A stack peeps out up, down, left or right.");
            if (!line.Take("at") || line.Number() is not { } x || line.Number() is not { } y)
                throw line.Error("Where does the stack lie?");
            m_part.BlindBlockGroup.Add(new() { viewPos = new((int)x, (int)y, 0), count = count, dir = side });
            // Stacked tiles have no fixed colour, so they enter only the total and count as open
            // in End.
            m_tiles += count;
        }

        public StagePart End()
        {
            // Tiles whose colour is still to be chosen: those drawn as 'x' and those in stacks.
            int open = m_tiles - m_fixed.Sum();
            // The total and each fixed colour must divide by Alike, and so the open tiles do as
            // well. An empty part is refused too.
            if (m_tiles == 0 || m_tiles % Alike != 0 || Array.Exists(m_fixed, static count => count % Alike != 0))
                throw head.Error($"Tiles vanish in threes, so {m_tiles} can't all go.");
            // Each colour needs at least one full set: if Alike is 3, 12 tiles can have 4 colours
            // at most. With no open tiles the number of colours isn't checked.
            if (open > 0 && (colours < 1 || colours > Math.Min(MostColours, m_tiles / Alike)))
                throw head.Error($"{m_tiles} tiles can't have {colours} colours.");
            return m_part;
        }

        /// <summary>
        /// Also counts the tile, so it must be called just once for each sign. Gaps return before
        /// the count.
        /// </summary>
        int Value(char sign, Words line)
        {
            if (sign == Nothing)
                return 0;
            m_tiles++;
            if (sign == Drawn)
                return StagePart.AnyColor;
            if (sign is < FirstColour or > LastColour)
                throw line.Error($"\"{sign}\" is neither a tile nor a gap.");
            m_fixed[sign - FirstColour + 1]++;
            return sign - FirstColour + 1;
        }

        /// <summary>
        /// A tile is two places wide and high, so one at (4, 2) collides with a tile at (3, 1), (4,
        /// 1), (5, 1) or (3, 2). Rows come from the top and places from the left, so later
        /// neighbours find this tile in their own check. Other layers don't matter.
        /// </summary>
        bool Overlaps(int z, int x, int y)
        {
            TavroBlockLayer layer = m_part.BlockSettings[z];
            // Kept within the row, since a tile in the first or last column has a neighbour on one
            // side only.
            for (int column = Math.Max(0, x - 1); column <= Math.Min(GameUitil.BlockCountX - 1, x + 1); column++)
            {
                if (y > 0 && layer[column, y - 1] > 0 || column < x && layer[column, y] > 0)
                    return true;
            }
            return false;
        }
    }
}
