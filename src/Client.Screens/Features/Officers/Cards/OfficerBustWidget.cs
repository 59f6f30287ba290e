namespace Vantro.Orvex.Officers;

/// <summary>An officer before the sign of their people. Whoever has no figure yet leaves the place free.</summary>
public class OfficerBustWidget : Widget<Officer>
{
    [Stored] ImageResourceLoader _figure;
    [Stored] ImageResourceLoader _place;

    protected override void OnDidBindContext()
    {
        var figure = Hub.AssetBundles.AssetLookup.FindDefinition<CharacterDefinition>(Context.Spec.IdRefs?.ArtId ?? 0)?.MidshotTexture;
        _figure.Transform.Parent!.SceneObject.SetActive(figure != null);
        _figure.Set(figure, release: true);
        _place.Set(figure == null ? null : OfficerShowcaseStoryboard.FindPlace(Context), release: true);
    }

    protected override void OnAboutToReleaseContext()
    {
        _figure.Clear(release: true);
        _place.Clear(release: true);
    }
}
