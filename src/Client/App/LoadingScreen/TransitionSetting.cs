using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.LoadingScreen;

/// <summary>How the client gets from one section to another; also what the loading screen shows.</summary>
public class TransitionSetting : SettingsAsset
{
    public enum TransitionType
    {
        Default, None, Wipe, Blur
    }

    /// <summary>The section that is left; in an override the one that is entered.</summary>
    [Stored] public SectionID SectionID;
    [Stored] public TransitionType Type;
    [Stored(Optional = true)] public TransitionSetting[] ToSectionOverrides = [];

    /// <summary>A picture to show in place of the blurred view.</summary>
    [Stored(Optional = true)] public AssetBundleResource? BlurOverride;

    public TransitionMessagingType TransitionProgressMessaging;

    [MemberNotNullWhen(true, nameof(BlurOverride))]
    public bool HasBlurOverride => BlurOverride is { IsEmpty: false };
}
