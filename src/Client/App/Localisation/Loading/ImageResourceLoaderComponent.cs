namespace Vantro.Client.UI;

/// <summary>Finds the picture of a piece of content in a table of the game's art.</summary>
/// <typeparam name="T">The kind of table.</typeparam>
public class ImageResourceLoaderComponent<T> where T : AssetDefinition
{
    /// <param name="assetSignature">The key in the table, with places for the type and the art's own id.</param>
    /// <param name="fallbackId">The key of what is shown where there is no such picture.</param>
    public void LoadImageResource(IdRefs? idRefs, string assetSignature, string type, string fallbackId, ImageResourceLoader imageResourceLoader)
    {
        if (idRefs == null || !TryShow(string.Format(assetSignature, type, idRefs.ArtStringId), imageResourceLoader))
            ShowDefaultImage(fallbackId, imageResourceLoader);
    }

    public void ShowDefaultImage(string fallbackId, ImageResourceLoader imageResourceLoader) => TryShow(fallbackId, imageResourceLoader);

    static bool TryShow(string key, ImageResourceLoader loader)
    {
        if (AssetDefinition.Find<T>(key) is not { } definition)
            return false;

        loader.Set(definition.Resource, true);
        return true;
    }
}
