namespace Vantro.Orvex.Bookmarks;

/// <summary>A link that opens a section of the game instead of a place on the map.</summary>
/// <param name="sectionParam">Of an embassy, the territory.</param>
public class BookmarkSectionLinkData(SectionID sectionId, long sectionParam) : IActionData
{
    static readonly ActionTypeMask AllActions = new ActionTypeMask() + ActionType.Move;

    public SectionID SectionId { get; set; } = sectionId;
    public long SectionParam { get; set; } = sectionParam;
    public long Id { get; set; } = (long)sectionId;

    public Domain Domain => Domain.Bookmarks;
    public ActionTypeMask SupportedActions => AllActions;
    public ActionTypeMask EnabledActions => default;
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    public ActionStatus GetActionStatus(ActionType type) => type == ActionType.Move ? ActionStatus.Ready : ActionStatus.Unsupported;
}
