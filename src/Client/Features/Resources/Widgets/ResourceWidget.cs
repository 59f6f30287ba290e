/*
 * Fills a widget with a resource's name, icon, grade and amount, and picks the label of the amount
 * by what the player owns. OnDidBindContext does what a context needs once: it binds the grade
 * bar, fills the tooltip and prepares the animator parameters that SetWidgetData uses later.
 * SetWidgetData paints the rest and leaves the amount to ShowQuantity, which chooses between the
 * labels for free, plain and short. ClearWidgetData and OnAboutToReleaseContext undo part of this
 * on the child elements.
 */
using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>An amount of a resource. As a price it looks different when the player has less.</summary>
public class ResourceWidget : Widget<ResourceData>
{
    const string CommonCategory = "shared_common";
    /// <summary>
    /// Inclusive: 999 doesn't set the Truncate parameter, 1000 does.
    /// </summary>
    const long TruncatedFrom = 1000;

    [Stored(Optional = true)] TextLocalizer? _nameLocalizer;
    [Stored(Optional = true)] TextLocalizer? _quantityLocalizer;
    [Stored] LocaleTextContext _labelWhenZero = new("shared_free", CommonCategory);
    [Stored] LocaleTextContext _labelWhenNonZero = new("shared_single_value", CommonCategory);

    /// <summary>Gets the colour and the amount.</summary>
    [Stored] LocaleTextContext _labelWhenShortfall = new("shared_single_value_coloured", CommonCategory);

    /// <summary>Chosen by the sign of the amount.</summary>
    [Stored(Optional = true)] ImageSelector? _quantityIconLocalizer;

    /// <inheritdoc cref="_quantityIconLocalizer"/>
    [Stored(Optional = true)] ColourSelector? _quantityIconColourLocalizer;
    [Stored] ImageSelector _iconImageLocalizer;
    [Stored] ColourSelector _iconColour;
    /// <summary>
    /// Lets amounts of 0 and below show _labelWhenZero, unless _forceNonZeroLabel is set.
    /// </summary>
    [Stored] bool _overrideCostTextWhenFree;
    [Stored(Optional = true)] ProgressBarWidget? _gradeBar;
    [Stored(Optional = true)] GradeElement? _gradeElement;
    [Stored(Optional = true)] TooltipTrigger? _toolTipTrigger;
    [Stored(Optional = true)] Animator? _animator;
    [Stored] Color _shortfallColour = Color.White;
    [Stored(Optional = true)] Label? _costTextRenderer;
    /// <summary>
    /// Without this or the text renderer ShortfallMaterial.Put does nothing, and a shortfall shows
    /// by its label alone.
    /// </summary>
    [Stored(Optional = true)] Material? _tmpMaterial;
    [Stored] bool _forceNonZeroLabel;

    /// <summary>The amount is a price, and not what the player has or gets.</summary>
    [Stored] bool _isAmountRequirement = true;

    /// <summary>Where rewards fly to on their way.</summary>
    [Stored] Vector3 _flyByPresentationTarget;

    AnimatorParameterInfo _rarityState;
    AnimatorParameterInfo _hasGrade;
    AnimatorParameterInfo _truncate;
    /// <summary>
    /// Holds the text's own material while the other one is on. It is a struct that changes itself,
    /// so in a readonly field Put and Remove would work on a copy and forget what they stored.
    /// </summary>
    ShortfallMaterial _shortfallMaterial;

    public Vector3 FlyByPresentationTarget => _flyByPresentationTarget;

    protected override void OnDidBindContext()
    {
        if (_gradeBar != null)
            _gradeBar.BindDataContext(DataProvider, m_context.Grade);
        if (_toolTipTrigger != null)
            TooltipNames.Fill(_toolTipTrigger, m_context.Spec);
        if (IsReactive)
            Hear(ref m_context.OnUpdateEvent, RefreshAppearance);
        // Only animator work may stand below this; what a widget without an animator needs too
        // belongs above.
        if (_animator == null)
            return;

        _hasGrade = new AnimatorParameterInfo(_animator, "HasGrade", true);
        _truncate = new AnimatorParameterInfo(_animator, "Truncate");
        _rarityState = new AnimatorParameterInfo(_animator, "RarityState");
        _animator.SetParameter(_rarityState, (int)m_context.Spec.Rarity);
    }

    protected override void OnAboutToReleaseContext()
    {
        if (_gradeBar != null)
            _gradeBar.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        if (_nameLocalizer != null)
            _nameLocalizer.SetIdentifierParams(m_context.Spec.IdRefs?.LocaId ?? 0);
        ShowQuantity();
        if (m_context.Amount >= TruncatedFrom)
            _animator.SetParameter(_truncate, true);
        ResourceSigns.Show(_iconImageLocalizer, _iconColour, m_context.Spec);

        // Only the sign reaches the icon and its colour: -250 gives -1, 0 gives 0 and 40 gives 1.
        var sign = Math.Sign(m_context.Amount);
        if (_quantityIconLocalizer != null)
            _quantityIconLocalizer.SetIdentifierParams(sign);
        if (_quantityIconColourLocalizer != null)
            _quantityIconColourLocalizer.SetIdentifierParams(sign);
        if (_gradeElement != null)
            _gradeElement.SetGradeValue(m_context.Grade, m_context.ResourceType);
        _animator.SetParameter(_hasGrade, m_context.IsMaterial);
    }

    protected override void ClearWidgetData()
    {
        if (_nameLocalizer != null)
            _nameLocalizer.Identifier = "";
        if (_quantityLocalizer != null)
        {
            // What can't be paid has a text of its own.
            _quantityLocalizer.SetContext(_labelWhenNonZero);
            _quantityLocalizer.SetTextParameters(0);
        }

        if (_quantityIconColourLocalizer != null)
            _quantityIconColourLocalizer.ClearIdentifierParams();
        if (_gradeElement != null)
            _gradeElement.SetGradeValue(null, ResourceSubtype.None);
    }

    void ShowQuantity()
    {
        if (_quantityLocalizer == null)
            return;

        // On this branch the player's stock plays no part: 0 and below get the label for free,
        // anything above gets the plain amount.
        if (!_forceNonZeroLabel && _overrideCostTextWhenFree)
        {
            if (m_context.Amount > 0)
                ShowAmount();
            else
                _quantityLocalizer.SetContext(_labelWhenZero);
            return;
        }

        // The stock is asked for only when both flags leave the question open. Exactly enough is
        // enough: a price of 500 is plain with 500 owned and short with 300.
        if (_forceNonZeroLabel || !_isAmountRequirement || PlayerResourcesManager.Instance.GetOwnedResourceAmount(m_context.ID) >= m_context.Amount)
        {
            ShowAmount();
            // An earlier refresh may have shown a shortfall. This gives the text its own material
            // back, and does nothing when none was put on.
            _shortfallMaterial.Remove(_costTextRenderer);
            return;
        }

        // Only the first seven characters of the hex text go in; a shorter text would throw here.
        _quantityLocalizer.SetContext(new LocaleTextContext(_labelWhenShortfall) { TextParameters = [_shortfallColour.ToHex()[..7], m_context.Amount] });
        _shortfallMaterial.Put(_costTextRenderer, _tmpMaterial);
    }

    void ShowAmount()
    {
        _quantityLocalizer!.SetContext(_labelWhenNonZero);
        _quantityLocalizer.SetTextParameters(m_context.Amount);
    }
}
