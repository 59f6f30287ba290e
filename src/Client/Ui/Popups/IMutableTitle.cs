namespace Vantro.Client.UI;

public interface IMutableTitle
{
    /// <summary>False, and nothing changes, when one of them is missing.</summary>
    bool SetupTitle(LocaleTextContext? title, LocaleTextContext? narrative);
}
