/*
 * Makes a new LoyaltySectionContext on each call and ignores the given storage.
 */
namespace Vantro.Orvex.Loyalty;

public class LoyaltySectionDirector : SectionDirectorLoadAndShow
{
    protected override object InitializeLocalContext(SectionStorage storage) => new LoyaltySectionContext();
}
