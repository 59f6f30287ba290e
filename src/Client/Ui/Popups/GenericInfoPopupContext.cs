namespace Vantro.Client.UI;

public class GenericInfoPopupContext : ITitle, IMutableTitle
{
    public LocaleTextContext? Title { get; set; }
    public LocaleTextContext? Narrative { get; set; }

    public bool SetupTitle(LocaleTextContext? title, LocaleTextContext? narrative)
    {
        if (title == null || narrative == null)
            return false;

        (Title, Narrative) = (title, narrative);
        return true;
    }
}
