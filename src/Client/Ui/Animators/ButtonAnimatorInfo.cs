/*
 * Reads and writes the parameters of a button's animator as typed properties. The constructor
 * looks each parameter up once through one AnimatorBinding, and the properties then work with the
 * stored lookups, casting between enums and the integers that the animator holds. The integer
 * getters hand Get a fallback of -1, while the setters write without asking whether the parameter
 * is present. Rebind passes another animator to the binding and to each stored lookup, and Release
 * does the same with null.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>What a button looks like.</summary>
public struct ButtonAnimatorInfo
{
    public const string AppearanceParameterName = "Appearance";
    public const string LayoutParameterName = "Layout";
    public const string CalloutParameterName = "Callout";
    public const string FontSizeParameterName = "FontSize";
    public const string RibbonParameterName = "HasRibbon";
    public const string TimerTierParameterName = "timerTier";
    public const string CustomIdFormat = AnimatorBinding.CustomIdFormat;

    public static readonly int AppearanceHash = NameHash.Of(AppearanceParameterName);
    public static readonly int LayoutHash = NameHash.Of(LayoutParameterName);
    public static readonly int CalloutHash = NameHash.Of(CalloutParameterName);
    public static readonly int FontSizeHash = NameHash.Of(FontSizeParameterName);
    public static readonly int RibbonHash = NameHash.Of(RibbonParameterName);
    public static readonly int TimerTierHash = NameHash.Of(TimerTierParameterName);

    AnimatorBinding _binding;
    AnimatorParameterInfo _appearanceParamInfo;
    AnimatorParameterInfo _calloutParamInfo;
    AnimatorParameterInfo _layoutParamInfo;
    AnimatorParameterInfo _fontSizeParamInfo;
    AnimatorParameterInfo _ribbonParamInfo;
    AnimatorParameterInfo _timerTierParamInfo;

    public ButtonAnimatorInfo(Animator? animator, string customId = "")
    {
        // Null stands where the structs with a layer of their own pass its name, since nothing
        // here reads a weight or a state.
        _binding = new AnimatorBinding(animator, null, customId);
        _appearanceParamInfo = _binding.Find(AppearanceParameterName);
        _calloutParamInfo = _binding.Find(CalloutParameterName);
        _layoutParamInfo = _binding.Find(LayoutParameterName);
        _fontSizeParamInfo = _binding.Find(FontSizeParameterName);
        _ribbonParamInfo = _binding.Find(RibbonParameterName);
        _timerTierParamInfo = _binding.Find(TimerTierParameterName);
    }

    public ButtonAppearanceType AppearanceType
    {
        // The fallback of -1 equals Unknown, so the cast yields a named value when Get returns it.
        readonly get => (ButtonAppearanceType)_binding.Get(_appearanceParamInfo, -1);
        set => _binding.Animator.SetParameter(_appearanceParamInfo, (int)value);
    }

    public ButtonLayoutType LayoutType
    {
        readonly get => (ButtonLayoutType)_binding.Get(_layoutParamInfo, -1);
        set => _binding.Animator.SetParameter(_layoutParamInfo, (int)value);
    }

    public ButtonSize ButtonSize
    {
        // The size travels in the parameter called FontSize: Small is written as 0, Medium as 1
        // and Large as 2.
        readonly get => (ButtonSize)_binding.Get(_fontSizeParamInfo, -1);
        set => _binding.Animator.SetParameter(_fontSizeParamInfo, (int)value);
    }

    public bool DoCallout
    {
        readonly get => _binding.Get(_calloutParamInfo);
        set => _binding.Animator.SetParameter(_calloutParamInfo, value);
    }

    public bool HasRibbon
    {
        readonly get => _binding.Get(_ribbonParamInfo);
        set => _binding.Animator.SetParameter(_ribbonParamInfo, value);
    }

    public int TimerTier
    {
        readonly get => _binding.Get(_timerTierParamInfo, -1);
        // Only the upper end is limited. If LastTier were 3, a value of 5 would be written as 3,
        // while -1 would stay -1.
        set => _binding.Animator.SetParameter(_timerTierParamInfo, Math.Min(value, TimerVisualProperties.LastTier));
    }

    public void Rebind(Animator? animator, bool rebindAnimator)
    {
        // The binding and the lookups must move together, because a setter hands a stored lookup
        // to the binding's animator. A new parameter needs a line here as well as in the
        // constructor, or it would stay with the previous animator.
        _binding.Rebind(animator, rebindAnimator);
        _appearanceParamInfo.Rebind(animator, rebindAnimator);
        _calloutParamInfo.Rebind(animator, rebindAnimator);
        _layoutParamInfo.Rebind(animator, rebindAnimator);
        _fontSizeParamInfo.Rebind(animator, rebindAnimator);
        _ribbonParamInfo.Rebind(animator, rebindAnimator);
        _timerTierParamInfo.Rebind(animator, rebindAnimator);
    }

    public void Release() => Rebind(null, false);
}
