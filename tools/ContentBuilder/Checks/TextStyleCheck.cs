/*
 * Reads each text style with the engine's reader and drops the result, since only an
 * InvalidDataException matters here; after a report the next file is still read.
 */
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Checks;

sealed class TextStyleCheck : Check
{
    public override void Run(Content content)
    {
        foreach (ContentFile file in content.Files.Where(file => AssetKinds.Of(file.Path) == typeof(TextStyle)))
        {
            try
            {
                AssetKinds.Read(file.ForReader());
            }
            catch (InvalidDataException mistake)
            {
                Report(mistake);
            }
        }
    }
}
