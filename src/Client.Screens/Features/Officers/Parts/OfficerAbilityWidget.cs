/*
 * Shows an officer's ability with its name, description, rank text, colours and a progress circle.
 * Binding wires the description button, while SetWidgetData derives the rest from the rank and its
 * maximum. With level range colours off, the glow and the circle take the maximum colour unchanged
 * and stay visible at rank 0.
 */
using System;

namespace Vantro.Orvex.Officers;

public class OfficerAbilityDataContext
{
    public BuffData? AbilityData { get; set; }
    public Action? DescriptionButtonActivated { get; set; }
}

/// <summary>An ability with its rank as a circle that fills, and that shines the more the higher it is.</summary>
public class OfficerAbilityWidget : Widget<OfficerAbilityDataContext>
{
    const string AbilityLockedIdentifier = "officer_ability_locked";
    const string AbilityActiveIdentifier = "shared_x_of_y";
    const string AbilityMaxLevelIdentifier = "officers_ability_max_level_progress";
    const float BrightestGlow = 0.8f;
    const float FaintGlow = 0.45f;

    [Stored] TextLocalizer _abilityName;
    [Stored] TextLocalizer _abilityDescription;
    [Stored] TextLocalizer _abilityLevel;
    [Stored] ImageSelector _abilityIconImage;

    /// <summary>Whatever takes the colour of the rank.</summary>
    [Stored] ColourSelector[] _rankColours = [];
    [Stored] Image _iconGlowImg;
    [Stored] SceneObject _progressCircleObj;
    [Stored] Image _progressImg;

    /// <summary>As much of the circle can be seen as ranks are reached.</summary>
    [Stored] Image _progressMaskImg;

    /// <summary>Shown for whoever can't do it yet.</summary>
    [Stored] SceneObject _bgObj;
    [Stored] Button _abilityDescriptionButton;
    [Stored] Color _initialColour = Color.White;
    [Stored] Color _maxLevelColour = Color.White;

    /// <summary>Off where each ability looks as if it were at its best.</summary>
    [Stored] bool _useLevelRangeColours = true;

    protected override void OnDidBindContext()
    {
        OnClick(_abilityDescriptionButton, OnAbilityDescButtonActivated);
    }

    protected override void SetWidgetData()
    {
        // Without ability data the widget keeps what it showed before.
        if (m_context.AbilityData is not { } ability)
            return;

        var (rank, most) = (ability.Rank, ability.MaxRank);
        _abilityName.SetIdentifierParams(ability.LocaId);
        _abilityDescription.SetIdentifierParams(ability.LocaId);
        _abilityDescription.SetTextParameters(ability.Value, ability.Chance);
        _abilityIconImage.SetIdentifierParams(ability.ArtId);
        // A rank below 1 is tested first, so rank 0 with a maximum of 0 reads as locked and not as
        // the highest.
        _abilityLevel.Identifier = rank < 1 ? AbilityLockedIdentifier : rank == most ? AbilityMaxLevelIdentifier : AbilityActiveIdentifier;
        _abilityLevel.SetTextParameters(rank, most);
        foreach (var colour in _rankColours)
            colour.SetIdentifierParams(rank);

        var isDimmed = rank < 1 && _useLevelRangeColours;
        var basis = _useLevelRangeColours ? _initialColour : _maxLevelColour;
        _iconGlowImg.SceneObject.SetActive(!isDimmed);
        _progressCircleObj.SetActive(!isDimmed);
        // Tests the rank alone, so this shows at rank 0 even where the colours don't follow the
        // rank.
        _bgObj.SetActive(rank == 0);
        // The highest rank gets an alpha of 0.8. Below it the alpha climbs to 0.45 at one rank
        // short: with a maximum of 5, rank 2 gives 0.45 * 2 / 4 = 0.225. Math.Max keeps a maximum
        // of 1 from dividing by zero.
        _iconGlowImg.Color = !_useLevelRangeColours ? basis : basis.WithAlpha(rank == most ? BrightestGlow : FaintGlow * Math.Clamp((float)rank / Math.Max(1, most - 1), 0, 1));
        _progressImg.Color = !_useLevelRangeColours ? basis : rank == most ? _maxLevelColour : basis.WithAlpha(1);
        // The cast keeps the fraction, so rank 2 of 5 fills 0.4 of the circle; a maximum of 0
        // divides by 1.
        _progressMaskImg.FillAmount = (float)rank / Math.Max(1, most);
    }

    /// <summary>
    /// The callback is optional, and without one a press does nothing.
    /// </summary>
    void OnAbilityDescButtonActivated() => m_context.DescriptionButtonActivated?.Invoke();
}
