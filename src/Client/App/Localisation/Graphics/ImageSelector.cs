namespace Vantro.Client.UI;

/// <summary>Shows the sprite of an id on the image beside it, and if wanted the material that belongs to it. What isn't loaded yet appears when it is.</summary>
public class ImageSelector : GraphicLocalizer<Image, Sprite>
{
    /// <summary>An image that was switched off stays off.</summary>
    [Stored] bool _respectImageState;

    /// <summary>The material is called like the sprite, with an ending.</summary>
    [Stored] bool _useMaterialDB;
    [Stored] string _materialIdentifierSuffix = "";

    bool _overrideHide;
    int? _awaited;
    string _shown = "";

    public string MaterialIdentifierSuffix
    {
        get => _materialIdentifierSuffix;
        set
        {
            _materialIdentifierSuffix = value;
            SetDirty();
        }
    }

    /// <summary>Hides the image, whatever it would show.</summary>
    public bool OverrideHide
    {
        get => _overrideHide;
        set
        {
            _overrideHide = value;
            SetDirty();
        }
    }

    public override void Localize()
    {
        if (!Enabled || !dirty || string.IsNullOrEmpty(Identifier) || Target == null)
            return;

        StopWaiting();
        // Whoever was never active isn't told of its end, so it holds on to nothing, and asks again once it is.
        if (IsCreated)
        {
            DynamicSpriteDatabase.Register(Identifier);
            DynamicSpriteDatabase.Release(_shown);
            _shown = Identifier;
        }

        bool isFound = SpriteDatabase.GetPlatformAsset(Identifier, out var sprite);
        dirty = !isFound || !IsCreated;
        if (!isFound)
        {
            // Better the picture for all than none.
            SpriteDatabase.GetPlatformAsset(m_identifier, out sprite);
            if (IsCreated)
            {
                _awaited = NameHash.Of(Identifier);
                SpriteDatabase.AddOnLoadedActionListener(_awaited.Value, RefreshAppearance);
            }
        }

        Target.OverrideSprite = sprite;
        if (_useMaterialDB)
            Target.Material = MaterialDatabase.GetPlatformAsset(Identifier + _materialIdentifierSuffix);
        Target.Enabled = Target.ShownSprite != null && !_overrideHide && (!_respectImageState || Target.Enabled);
    }

    protected override void OnDestroyed()
    {
        StopWaiting();
        DynamicSpriteDatabase.Release(_shown);
    }

    void StopWaiting()
    {
        if (_awaited is { } hash)
            SpriteDatabase.RemoveOnLoadedActionListener(hash, RefreshAppearance);
        _awaited = null;
    }
}
