namespace Vantro.Orvex.Officers;

/// <summary>A large picture, or a model, that makes way for the next one, towards the side to which the player pages. The next one comes as soon as it is loaded.</summary>
public class StagePicture : Behaviour
{
    static readonly int FromRight = NameHash.Of("FromRight");
    static readonly int FromLeft = NameHash.Of("FromLeft");

    [Stored] Image _now;
    [Stored] Image _before;
    [Stored] Animator _animator;

    /// <summary>The look of whom the player hasn't won yet: a material without colours, and how much of red, green and blue it takes for light.</summary>
    [Stored(Optional = true)] Material? _locked;
    [Stored] Color _lockedLight = new(0.24f, 0.46f, 0.09f);

    /// <summary>The template of a <see cref="ModelStage"/>, for whoever is no picture.</summary>
    [Stored] AssetBundleResource _modelStage = new();

    ModelStage? _models;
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

        if (_models != null)
            _models.Clear();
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
        if (_models != null)
            _models.SceneObject.SetActive(true);
        if (Picture != null && !_now.Enabled)
            Load(Picture);
    }

    protected override void OnDisabled()
    {
        if (_models != null)
            _models.SceneObject.SetActive(false);
    }

    protected override void OnDestroyed()
    {
        if (_models != null)
            Destroy(_models.SceneObject);
    }

    void Load(AssetBundleResource picture) => picture.GetLoadedResource<EngineObject>(this, look =>
    {
        if (look is SceneObject model && !_modelStage.IsEmpty)
            _modelStage.GetLoadedResource<SceneObject>(this, stage => Film(picture, model, stage), null, SceneObject);
        else
            Appear(picture, look as Texture);
    }, null, SceneObject);

    void Film(AssetBundleResource picture, SceneObject model, SceneObject stage)
    {
        if (!ReferenceEquals(picture, Picture))
            return;

        if (_models == null)
            _models = Instantiate(stage).GetComponent<ModelStage>()!;
        Appear(picture, _models.Show(model));
    }

    /// <summary>Whoever pages fast has gone on meanwhile.</summary>
    void Appear(AssetBundleResource picture, Texture? texture)
    {
        if (texture == null || !ReferenceEquals(picture, Picture))
            return;

        (_now.OverrideSprite, _now.Enabled) = (new Sprite(texture), true);
        Wear(_now, _isLocked);
    }

    void Wear(Image image, bool isLocked) => (image.Material, image.Color) = isLocked && _locked != null ? (_locked, _lockedLight) : (null, Color.White);
}
