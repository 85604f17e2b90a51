/*
 * Turns the command line into an Options record, or throws a UsageException with a sentence for
 * the user. Read starts from an empty record and replaces one property for each pair of name and
 * value, so when an option comes twice the last one counts. A single argument that looks like a
 * link is taken before any of that. A picture is no mode of its own: it becomes a short script
 * like those of --play.
 */
using System.Globalization;

namespace Pebblewick.Desktop;

/// <summary>The command line, for developers.</summary>
sealed record Options((int Width, int Height)? Size, string? Data, string[]? Script, StandIns.Answer? Services, int FramesPerDrawing = 1, string Link = "")
{
    public const string Help = """
        Pebblewick

          --size WIDTHxHEIGHT   opens the window at this size
          --data FOLDER         keeps saves there instead of in your own folder
          --services ANSWER     puts stand-ins behind ads and reports, from now on: plays, fails, empty or silent is how ads answer,
                                and off takes them away. Reports go to "events.log" beside the save
          --draw FRAMES         draws only each so many frames, since that takes most of the time where there is no graphics card
          --shot FILE           writes a picture of the window as PNG and ends,
          --after SECONDS       so long after the start (2)
          --play FILE           plays by itself, line by line, and ends:
                                  tap PLACE              drag PLACE PLACE
                                  until OBJECT [TEXT]    until no OBJECT
                                  wait SECONDS           shot FILE
                                  back                   # a remark
                                  answer all             # closes what opens by itself, until nothing more comes
                                  develop COMMAND = TEXT does what the developers' panel can; the beginning of a name will do
                                A place is an object, or X Y from the bottom left of the design, 1080 x 2400. Objects are named
                                as in their templates (UIMergeTop/ButtonCollect), items as on the first board (fruit_1, ~fruit_1).
        """;

    /// <exception cref="UsageException">Something in it is not understood.</exception>
    public static Options Read(string[] args)
    {
        var options = new Options(null, null, null, null);
        // Only when it stands alone; beside other arguments a link is read as the name of an
        // option and refused.
        if (args is [var link] && link.Contains("://", StringComparison.Ordinal))
            return options with { Link = link };   // so the system opens it for a page
        // Kept aside until all is read, so --after may stand before or after --shot.
        string? shot = null, after = "2";
        for (int i = 0; i < args.Length; i += 2)
        {
            // Checked before the name is, so an unknown option at the very end is also told as
            // something missing.
            string value = i + 1 < args.Length ? args[i + 1] : throw new UsageException($"Something is missing after {args[i]}.");
            switch (args[i])
            {
                case "--size":
                    options = options with { Size = ReadSize(value) };
                    break;
                case "--data":
                    options = options with { Data = value };
                    break;
                case "--play":
                    options = options with { Script = File.ReadAllLines(value) };
                    break;
                case "--services":
                    // TryParse also takes numbers, even those no answer has, such as 99; IsDefined
                    // turns these down. Capitals don't matter.
                    options = options with { Services = Enum.TryParse(value, ignoreCase: true, out StandIns.Answer answer) && Enum.IsDefined(answer) ? answer : throw new UsageException($"Services can't answer \"{value}\".") };
                    break;
                case "--draw":
                    // Zero and negative numbers are refused along with what isn't a number.
                    options = options with { FramesPerDrawing = int.TryParse(value, CultureInfo.InvariantCulture, out int frames) && frames > 0 ? frames : throw new UsageException($"\"{value}\" is no number of frames.") };
                    break;
                case "--shot":
                    shot = value;
                    break;
                case "--after":
                    after = value;
                    break;
                default:
                    throw new UsageException($"There is no option {args[i]}.");
            }
        }
        // "--shot a.png --after 5" becomes the lines "wait 5" and "shot a.png". They take the
        // place of a script from --play, whichever came first. Without --shot, --after has no
        // effect. The seconds are passed on as text, unchecked here.
        return shot == null ? options : options with { Script = [$"wait {after}", $"shot {shot}"] };
    }

    /// <summary>
    /// Needs exactly two positive whole numbers around a small x: "540x1200" gives (540, 1200),
    /// while "540X1200", "540" and "0x1200" throw.
    /// </summary>
    static (int, int) ReadSize(string text) =>
        text.Split('x') is [var width, var height] && int.TryParse(width, CultureInfo.InvariantCulture, out int w) && int.TryParse(height, CultureInfo.InvariantCulture, out int h) && w > 0 && h > 0
            ? (w, h)
            : throw new UsageException($"\"{text}\" is not a size like 540x1200.");
}

/// <summary>A mistake of whoever started the program, told in a plain sentence.</summary>
sealed class UsageException(string message) : Exception(message);
