namespace Vantro.Client.UI;

/// <summary>Handles the parts of a widget that its template may leave out.</summary>
public static class WidgetParts
{
    /// <summary>Binds and draws it; for none it shows that there is nothing.</summary>
    public static void Present(this Widget? part, IDataContextProvider? provider, object? context)
    {
        if (part == null)
            return;

        if (context == null)
            part.ReleaseDataContext();
        else
            part.BindDataContext(provider, context);
        part.RefreshAppearance();
    }

    public static void Drop(this Widget? part)
    {
        if (part != null)
            part.ReleaseDataContext();
    }

    public static void SetShown(this Behaviour? part, bool shown)
    {
        if (part != null)
            part.SceneObject.SetActive(shown);
    }
}
