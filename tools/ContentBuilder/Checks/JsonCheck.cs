/*
 * Reads each .json file token by token to its end, which tests the syntax alone; the reader throws
 * at the first error, so a file gets at most one report.
 */
using Newtonsoft.Json;

namespace Pebblewick.ContentBuilder.Checks;

sealed class JsonCheck : Check
{
    public override void Run(Content content)
    {
        foreach (ContentFile file in content.Files.Where(file => file.Ending == ".json"))
        {
            using var reader = new JsonTextReader(new StringReader(file.Text));
            try
            {
                while (reader.Read())
                    ;
            }
            catch (JsonReaderException error)
            {
                Report(file, error.LineNumber, error.Message);
            }
        }
    }
}
