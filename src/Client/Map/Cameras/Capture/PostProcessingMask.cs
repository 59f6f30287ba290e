namespace Vantro.Client.CameraController;

/// <summary>Draws the picture of the camera on the same object through a material that knows a mask, as through the glass of an instrument.</summary>
public class PostProcessingMask : Behaviour
{
    static readonly int MaskId = NameHash.Of("_Mask");

    [Stored] Texture _mask;
    [Stored] Material _maskMaterial;

    CameraPass? _pass;

    protected override void OnEnabled()
    {
        _maskMaterial.Values.SetTexture(MaskId, _mask);
        GetComponent<Camera>()!.Passes.Add(_pass = new CameraPass(CameraStage.AfterAll, _maskMaterial));
    }

    protected override void OnDisabled() => GetComponent<Camera>()!.Passes.Remove(_pass!);
}
