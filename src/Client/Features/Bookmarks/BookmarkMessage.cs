namespace Vantro.Orvex.Bookmarks;

/// <summary>A line of the chat that leads somewhere.</summary>
public class BookmarkMessage : Message
{
    public BookmarkMessage()
    {
    }

    public BookmarkMessage(Message message, Location location, string? name) : base(message) => (Location, Name) = (location, name);

    public BookmarkMessage(Message message, BookmarkSectionLinkData sectionLinkData) : base(message) => SectionLinkData = sectionLinkData;

    /// <summary>The text with markup: the link can be pressed, and what the sender wrote around it is plain.</summary>
    public string? BeautifiedText { get; set; }
    public Location? Location { get; }
    public BookmarkSectionLinkData? SectionLinkData { get; }

    /// <summary>What the sender calls the place.</summary>
    public string? Name { get; }

    public override MessageType Type => MessageType.Bookmark;
    public override string Text => string.IsNullOrEmpty(BeautifiedText) ? RawText : BeautifiedText;

    public bool IsSectionLinkMessage() => SectionLinkData != null;
}
