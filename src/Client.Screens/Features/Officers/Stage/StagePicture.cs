using Vantro.Client.Animation;
using Vantro.Client.AssetBundles;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Orvex.Officers;

/// <summary>A large picture that makes way for the next one, towards the side to which the player pages. The next one comes as soon as it is loaded.</summary>
public class StagePicture : Behaviour
{
    static readonly int FromRight = NameHash.Of("FromRight");
    static readonly int FromLeft = NameHash.Of("FromLeft");

    [Stored] Image _now = null!;
    [Stored] Image _before = null!;
    [Stored] Animator _animator = null!;

    /// <summary>For whom the player hasn't won yet: a material without colours, and how much of red, green and blue it takes for light.</summary>
    [Stored(Optional = true)] Material? _locked;
    [Stored] Color _lockedLight = new(0.24f, 0.46f, 0.09f);

    bool _isLocked;

    public AssetBundleResource? Picture { get; private set; }
    public bool IsLoading => Picture is { IsLoading: true };

    public void Show(AssetBundleResource picture, bool isLocked, bool fromRight)
    {
        if (ReferenceEquals(picture, Picture))
        {
            Wear(_now, isLocked);
            return;
        }

        (_before.OverrideSprite, _before.Material, _before.Color) = (_now.OverrideSprite, _now.Material, _now.Color);
        _before.Enabled = _before.OverrideSprite != null;
        (Picture, _now.OverrideSprite, _now.Enabled) = (picture, null, false);
        _animator.SetTriggerWrapper(fromRight ? FromRight : FromLeft);
        _isLocked = isLocked;
        if (IsActiveAndEnabled)
            Load(picture);
    }

    /// <summary>The stage is dark while the next one is chosen elsewhere.</summary>
    protected override void OnEnabled()
    {
        if (Picture != null && !_now.Enabled)
            Load(Picture);
    }

    void Load(AssetBundleResource picture) => picture.GetLoadedResource<Texture>(this, texture => OnLoaded(picture, texture, _isLocked), null, SceneObject);

    /// <summary>Who pages fast has gone on meanwhile.</summary>
    void OnLoaded(AssetBundleResource picture, Texture? texture, bool isLocked)
    {
        if (texture == null || !ReferenceEquals(picture, Picture))
            return;

        (_now.OverrideSprite, _now.Enabled) = (new Sprite(texture), true);
        Wear(_now, isLocked);
    }

    void Wear(Image image, bool isLocked) => (image.Material, image.Color) = isLocked && _locked != null ? (_locked, _lockedLight) : (null, Color.White);
}
