/*
 * Holds the values a button is drawn from and remembers which groups of them changed. Most setters
 * compare the new value with the old one and, if it differs, set the matching bit of Elements on
 * DirtyFlagsObservable; nothing is drawn from here. The size and the portrait values are stored
 * without a bit. Another context can be taken over in two ways: the copy constructor makes new
 * text, timer and resource objects, while ValueCopy shares them. Both write the fields directly
 * and then mark everything.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>
/// What a button says and whether it can be pressed. Setting something only marks it; the button is drawn anew when the
/// owner triggers <see cref="DirtyFlagsObservable"/>.
/// </summary>
[Serializable]
public class GenericButtonContext : IReactiveObservable
{
    /// <summary>
    /// Each element is one bit, so several fit into one int: Timer | Progress is 4 | 1024 = 1028.
    /// Everything is -1, which has all bits set and so also covers any bit added later. A new
    /// element needs the next free power of two.
    /// </summary>
    public static class Elements
    {
        public const int Appearance = 1;
        public const int TextLabel = 2;
        public const int Timer = 4;
        public const int Resources = 8;
        public const int Icon = 16;
        public const int State = 32;
        public const int DoCallout = 64;
        public const int AdditionalText = 128;
        public const int Layout = 256;
        public const int Ribbon = 512;
        public const int Progress = 1024;
        public const int Everything = -1;
    }

    /// <summary>
    /// These defaults make a new context a large primary button with only a label, which can be
    /// pressed.
    /// </summary>
    [Stored] ButtonAppearanceType _appearanceType = ButtonAppearanceType.Primary;
    [Stored] ButtonLayoutType _layoutType = ButtonLayoutType.LabelOnly;
    [Stored] ButtonSize _buttonSize = ButtonSize.Large;
    [Stored] bool _overrideLabelConfiguration;
    [Stored] bool _hasRibbon;
    [Stored(Optional = true)] LocaleTextContext? _mainTextContext;
    [Stored(Optional = true)] LocaleTextContext? _ribbonTextContext;
    [Stored] bool _supportPortraitMode;
    [Stored(Optional = true)] LocaleTextContext? _mainTextPortraitContext;
    [Stored] bool _showMainTextPortrait;
    ITimerData? _timerDataContext;
    [Stored] bool _overrideResourceConfiguration;
    ResourceData? _resourceData;
    [Stored] bool _overrideStrikethroughConfiguration;
    [Stored] bool _showStrikethroughCost;
    [Stored] long _strikethroughAmount;
    [Stored] bool _overrideIconConfiguration;
    [Stored(Optional = true)] string? _actionIconIdentifier;
    [Stored] bool _interactable = true;
    [Stored] bool _doCallout;
    [Stored] bool _showAdditionalText;
    [Stored(Optional = true)] LocaleTextContext? _additionalLocaleContext;
    IProgressData? _progressData;
    [Stored] int _jobTier;

    public GenericButtonContext()
    {
    }

    /// <summary>A copy for a button of its own.</summary>
    public GenericButtonContext(GenericButtonContext other)
    {
        // Plain values are copied first, then the objects are duplicated one by one, so that a
        // later change inside the other context's text, timer or resource objects isn't a change
        // to this one.
        CopyValues(other);
        _mainTextContext = Copy(other._mainTextContext);
        _additionalLocaleContext = Copy(other._additionalLocaleContext);
        _timerDataContext = other._timerDataContext == null ? null : new TimerDataContext(other._timerDataContext);
        _resourceData = other._resourceData == null ? null : new ResourceData(other._resourceData);
        // The copies above bypass the setters, so without this no flag would tell the owner that
        // there is something to draw.
        DirtyFlagsObservable.SetFlag(Elements.Everything);

        static LocaleTextContext? Copy(LocaleTextContext? text) => text == null ? null : new LocaleTextContext(text);
    }

    /// <summary>
    /// Belongs to this context alone: copying from another one never takes over its flags, it marks
    /// everything here instead.
    /// </summary>
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public ButtonAppearanceType AppearanceType { get => _appearanceType; set => DirtyFlagsObservable.Set(ref _appearanceType, value, Elements.Appearance); }
    public ButtonLayoutType LayoutType { get => _layoutType; set => DirtyFlagsObservable.Set(ref _layoutType, value, Elements.Layout); }
    /// <summary>
    /// Plain storage: a new size sets no flag, so it is picked up only when something else causes a
    /// redraw.
    /// </summary>
    public ButtonSize ButtonSize { get => _buttonSize; set => _buttonSize = value; }
    public bool OverrideLabelConfiguration { get => _overrideLabelConfiguration; set => DirtyFlagsObservable.Set(ref _overrideLabelConfiguration, value, Elements.TextLabel); }
    public bool HasRibbon { get => _hasRibbon; set => DirtyFlagsObservable.Set(ref _hasRibbon, value, Elements.Ribbon); }

    /// <summary>Null is ignored, here and for the other texts.</summary>
    public LocaleTextContext? MainTextContext { get => _mainTextContext; set => SetText(ref _mainTextContext, value, Elements.TextLabel); }
    /// <summary>
    /// Marks the ribbon and not the label, as the text is part of the ribbon.
    /// </summary>
    public LocaleTextContext? RibbonTextContext { get => _ribbonTextContext; set => SetText(ref _ribbonTextContext, value, Elements.Ribbon); }
    /// <summary>
    /// This and the two portrait members below set no flag.
    /// </summary>
    public bool SupportPortraitMode { get => _supportPortraitMode; set => _supportPortraitMode = value; }
    public LocaleTextContext? MainTextPortraitContext { get => _mainTextPortraitContext; set => _mainTextPortraitContext = value; }
    public bool ShowMainTextPortrait { get => _showMainTextPortrait; set => _showMainTextPortrait = value; }

    public ITimerData? TimerDataContext
    {
        get => _timerDataContext;
        set
        {
            // Compares the object and not its content: giving the same timer again marks nothing,
            // even if its time has changed since.
            if (ReferenceEquals(_timerDataContext, value))
                return;
            _timerDataContext = value;
            DirtyFlagsObservable.SetFlag(Elements.Timer);
        }
    }

    public bool OverrideResourceConfiguration { get => _overrideResourceConfiguration; set => DirtyFlagsObservable.Set(ref _overrideResourceConfiguration, value, Elements.Resources); }

    /// <summary>The cost. A change of its amount marks the button too.</summary>
    public ResourceData? ResourceData { get => _resourceData; set => ResourceData.Exchange(ref _resourceData, value, MarkResourcesDirty); }

    /// <summary>
    /// The three strikethrough values share the Resources bit with the cost, because they are shown
    /// along with it. Changing all three still leaves a single bit to handle.
    /// </summary>
    public bool OverrideStrikethroughConfiguration { get => _overrideStrikethroughConfiguration; set => DirtyFlagsObservable.Set(ref _overrideStrikethroughConfiguration, value, Elements.Resources); }
    public bool ShowStrikethroughCost { get => _showStrikethroughCost; set => DirtyFlagsObservable.Set(ref _showStrikethroughCost, value, Elements.Resources); }
    public long StrikethroughAmount { get => _strikethroughAmount; set => DirtyFlagsObservable.Set(ref _strikethroughAmount, value, Elements.Resources); }
    public bool OverrideIconConfiguration { get => _overrideIconConfiguration; set => DirtyFlagsObservable.Set(ref _overrideIconConfiguration, value, Elements.Icon); }
    public string? ActionIconIdentifier { get => _actionIconIdentifier; set => DirtyFlagsObservable.Set(ref _actionIconIdentifier, value, Elements.Icon); }
    public bool Interactable { get => _interactable; set => DirtyFlagsObservable.Set(ref _interactable, value, Elements.State); }
    public bool DoCallout { get => _doCallout; set => DirtyFlagsObservable.Set(ref _doCallout, value, Elements.DoCallout); }
    public bool ShowAdditionalText { get => _showAdditionalText; set => DirtyFlagsObservable.Set(ref _showAdditionalText, value, Elements.AdditionalText); }
    public LocaleTextContext? AdditionalTextContext { get => _additionalLocaleContext; set => SetText(ref _additionalLocaleContext, value, Elements.AdditionalText); }

    public IProgressData? ProgressData
    {
        get => _progressData;
        set
        {
            if (ReferenceEquals(_progressData, value))
                return;
            _progressData = value;
            // Progress that is also a timer concerns both elements, so it marks 4 | 1024 = 1028.
            // Any other progress, and null, marks only 1024.
            DirtyFlagsObservable.SetFlag(value is ITimerData ? Elements.Timer | Elements.Progress : Elements.Progress);
        }
    }

    /// <summary>
    /// Marks the timer, since the tier is what the button's animator gets as its timer tier.
    /// </summary>
    public int JobTier { get => _jobTier; set => DirtyFlagsObservable.Set(ref _jobTier, value, Elements.Timer); }

    /// <summary>
    /// A view of the TextLabel bit with no field of its own. Writing true forces the text to be
    /// drawn again when its content was changed in place, which the setter of MainTextContext can't
    /// notice; writing false takes the mark off.
    /// </summary>
    public bool TextDirty
    {
        get => DirtyFlagsObservable.HasFlag(Elements.TextLabel);
        set
        {
            if (value)
                DirtyFlagsObservable.SetFlag(Elements.TextLabel);
            else
                DirtyFlagsObservable.RemoveFlag(Elements.TextLabel);
        }
    }

    /// <summary>Takes over what another context says, and shares its objects.</summary>
    public void ValueCopy(GenericButtonContext other)
    {
        // Cheaper than the copy constructor, but both contexts then hold the same text, timer and
        // resource objects, so a change made inside one of them shows in both. Use the constructor
        // when the button needs its own.
        CopyValues(other);
        _mainTextContext = other._mainTextContext;
        _additionalLocaleContext = other._additionalLocaleContext;
        _timerDataContext = other._timerDataContext;
        _resourceData = other._resourceData;
        // Marks everything without comparing, so even a copy of equal values asks for a full
        // redraw.
        DirtyFlagsObservable.SetFlag(Elements.Everything);
    }

    /// <summary>
    /// Handed to ResourceData.Exchange as the callback for changes of the cost. Code that alters
    /// the cost in another way can call it too.
    /// </summary>
    public void MarkResourcesDirty() => DirtyFlagsObservable.SetFlag(Elements.Resources);

    /// <summary>
    /// Copies the plain values that both ways of taking over a context have in common. It writes
    /// the fields directly and sets no flag, so the caller has to mark everything afterwards. The
    /// text, timer and resource objects are left to the caller, which decides whether to duplicate
    /// or share them. A new plain field that should travel with a copy belongs here.
    /// </summary>
    void CopyValues(GenericButtonContext other)
    {
        _appearanceType = other._appearanceType;
        _layoutType = other._layoutType;
        _interactable = other._interactable;
        _doCallout = other._doCallout;
        _hasRibbon = other._hasRibbon;
        _buttonSize = other._buttonSize;
        _jobTier = other._jobTier;
        _overrideLabelConfiguration = other._overrideLabelConfiguration;
        _overrideResourceConfiguration = other._overrideResourceConfiguration;
        _overrideStrikethroughConfiguration = other._overrideStrikethroughConfiguration;
        _showStrikethroughCost = other._showStrikethroughCost;
        _strikethroughAmount = other._strikethroughAmount;
        _overrideIconConfiguration = other._overrideIconConfiguration;
        _actionIconIdentifier = other._actionIconIdentifier;
    }

    /// <summary>
    /// Takes the field by reference, so one method serves the main, ribbon and additional texts,
    /// each with its own bit.
    /// </summary>
    void SetText(ref LocaleTextContext? field, LocaleTextContext? value, int element)
    {
        // A text can be replaced but not removed this way: null leaves the old one in place and
        // marks nothing. To hide a text, the switches such as ShowAdditionalText are there.
        if (value == null || ReferenceEquals(field, value))
            return;
        field = value;
        DirtyFlagsObservable.SetFlag(element);
    }
}
