namespace Vantro.Client.UI;

/// <summary>The picture of a resource on widgets that show more than that.</summary>
static class ResourceSigns
{
    /// <summary>The small icon, unless the template names pictures of its own.</summary>
    public static void Show(ImageSelector? icon, ColourSelector? colour, ResourceSpec spec)
    {
        var art = spec.IdRefs?.ArtId ?? 0;
        if (icon != null)
        {
            if (icon.HasOwnIdentifier)
                icon.SetIdentifierParams(art);
            else
                icon.Identifier = NameOf(art);
        }

        if (colour != null)
            colour.Identifier = NameOf(art);
    }

    static string NameOf(long art) => $"resource_{art}";
}
