/*
 * Passes on the mistakes that the content's texts hold as reports of its own.
 */
namespace Pebblewick.ContentBuilder.Checks;

sealed class TextCheck : Check
{
    public override void Run(Content content)
    {
        foreach (ContentException mistake in content.Texts.Mistakes)
            Report(mistake);
    }
}
