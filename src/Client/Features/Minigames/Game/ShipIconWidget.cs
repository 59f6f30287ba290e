namespace Vantro.Orvex.Minigames.Game;

/// <summary>The picture of a ship beside its life.</summary>
public class ShipIconWidget : Behaviour
{
    [Stored] ImageResourceLoader _shipIcon;

    /// <param name="picture">The id of the picture.</param>
    public void Initialize(string picture) => _shipIcon.Set(picture == "" ? null : AssetBundleResource.GenerateAssetBundleResource(picture), release: false);
}
