namespace Vantro.Client.UI;

/// <summary>Opens a screen with a context of any kind.</summary>
public class GenericLoadAndShowUI : LoadAndShowUI<object>
{
    public void SetContext(object? dataContext) => Context = dataContext;
    public void ReleaseDataContext() => Context = null;
}
