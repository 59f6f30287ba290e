using System;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>Light that runs over a portrait or a frame. Its pictures come from the server, like those of the portrait.</summary>
[Serializable]
public class AvatarFrameMaterialConfig
{
    [Stored] public long artID;
    [Stored] bool _usesEffects = true;

    /// <summary>One of the three kinds: a gleam that passes now and then, one pattern that drifts, or two that drift across each other.</summary>
    [Stored] bool _isSwipeEffect;

    /// <summary>Gleams in a second.</summary>
    [Stored] float _frequency;
    [Stored] bool _isSingleScroll;
    [Stored] bool _isDualScroll;

    /// <summary>Widths and heights that the picture moves in a second.</summary>
    [Stored] float _uV1USpeed;
    [Stored] float _uV1VSpeed;
    [Stored] float _uV2USpeed;
    [Stored] float _uV2VSpeed;

    /// <summary>How strong each picture is.</summary>
    [Stored] float _texture0Adjustment = 1;
    [Stored] float _texture1Adjustment = 1;
    [Stored] float _texture2Adjustment = 1;

    /// <summary>Two patterns add up instead of hiding each other.</summary>
    [Stored] bool _add;

    public bool UsesEffects => _usesEffects;
    public bool IsSwipeEffect => _isSwipeEffect;
    public float Frequency => _frequency;
    public bool IsSingleScroll => _isSingleScroll;
    public bool IsDualScroll => _isDualScroll;
    public float UV1USpeed => _uV1USpeed;
    public float UV1VSpeed => _uV1VSpeed;
    public float UV2USpeed => _uV2USpeed;
    public float UV2VSpeed => _uV2VSpeed;
    public float Texture0Adjustment => _texture0Adjustment;
    public float Texture1Adjustment => _texture1Adjustment;
    public float Texture2Adjustment => _texture2Adjustment;
    public bool Add => _add;
    public bool UsesTexture0 => _isSingleScroll || _isDualScroll || _isSwipeEffect;
    public bool UsesTexture1 => UsesTexture0;
    public bool UsesTexture2 => _isDualScroll;
    public bool IsValid => _usesEffects && UsesTexture0;
}
