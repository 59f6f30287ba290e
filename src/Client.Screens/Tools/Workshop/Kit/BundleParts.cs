namespace Vantro.Client.Tools;

/// <summary>Asks a variable of the bundles for the canvas that somebody else made known by it.</summary>
public sealed class BundleParts : Behaviour
{
    [Stored] AssetBundleResource _variable = null!;
    [Stored] Label _title;
    [Stored] Label _answer;

    protected override void OnStarted() => _title.Text = nameof(AssignAssetBundleEngineRuntimeVariable);

    public void Ask() => _variable.GetLoadedResource<CanvasVariable>(this, known => _answer.Text = known.Value is { IsDestroyed: false } canvas ? canvas.Name : "Nobody", null, SceneObject);
}
