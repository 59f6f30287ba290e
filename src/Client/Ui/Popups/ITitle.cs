namespace Vantro.Client.UI;

/// <summary>Something with a title and a few words under it.</summary>
public interface ITitle
{
    LocaleTextContext? Title { get; }
    LocaleTextContext? Narrative { get; }
}
