using System;

namespace Vantro.Orvex.HUD;

/// <summary>News that slide in over the HUD. A click leads to what they are about.</summary>
public class Toast
{
    public Toast()
    {
    }

    public Toast(ToastState state, LocaleTextContext? text, string iconIdentifier, Action<Toast>? callback, GameEvents showEvent, object? data = null, params object[] textParameters)
    {
        (State, TextLocaleTextContext, IconIdentifier) = (state, text, iconIdentifier);
        (ClickCallback, ShowEvent, Data, TextParameters) = (callback, showEvent, data, textParameters);
    }

    public DateTime Since { get; } = DateTimeUtils.UtcNow;

    /// <summary>Decides which widget shows it.</summary>
    public ToastState State { get; init; }

    /// <summary>What goes into its text.</summary>
    public object[] TextParameters { get; protected set; } = [];
    public LocaleTextContext? TextLocaleTextContext { get; init; }
    public LocaleTextContext? SecondaryTextLocaleTextContext { get; init; }
    public string IconIdentifier { get; init; } = "";

    /// <summary>The picture of what has a look of its own; it covers the icon.</summary>
    public string Picture { get; init; } = "";

    /// <summary>What it is about.</summary>
    public object? Data { get; init; }
    public ToastTimeout Timeout { get; init; }

    /// <summary>Says whether a danger lasts: its toast stays as long, and makes way for other news only for their time. Null for news that are told once.</summary>
    public Func<bool>? Lasts { get; init; }

    /// <summary>Says of what may be over before its turn comes whether it still is: else nobody is told any more. Null for what stays true.</summary>
    public Func<bool>? IsStillTrue { get; init; }

    /// <summary>What the player has just waited for goes before all else that waits.</summary>
    public bool ComesFirst { get; set; }

    /// <summary>Whether players in a lesson hear it afterwards. Other news that come meanwhile are never told.</summary>
    public bool WaitsForLearners { get; init; }

    /// <summary>Whether it is over as soon as something else takes its place, once it has been read. What offers something comes back until the player has dealt with it.</summary>
    public bool IsToldOnce { get; init; }

    /// <summary>Called each time that it slides in: news that came too late to be shown can be told in the next session.</summary>
    public Action? Told { get; init; }

    /// <summary>A number for whoever made it.</summary>
    public long UserDataLong { get; init; }

    /// <summary>How it sounds, and whether it is good news.</summary>
    public GameEvents ShowEvent { get; init; } = GameEvents.TOASTS_SHOW_NEUTRAL;

    /// <summary>A triumph that doesn't come every day: the music makes way for it.</summary>
    public bool IsTriumph { get; init; }

    /// <summary>Called once, with the toast.</summary>
    public Action<Toast>? ClickCallback { get; }
    public bool ToastWasClicked { get; set; }

    /// <summary>Whether one of the two is enough. Other numbers in the same text are still the same news when both are about the same thing.</summary>
    public bool Matches(Toast? other)
    {
        if (other == null || State != other.State || TextLocaleTextContext == null != (other.TextLocaleTextContext == null))
            return false;
        if (TextLocaleTextContext is { } text && other.TextLocaleTextContext is { } otherText
            && (text.IdentifierHash != otherText.IdentifierHash || text.CategoryHash != otherText.CategoryHash))
            return false;
        return ReferenceEquals(Data, other.Data)
            && (Data != null || TextParameters.AreContentsEqual(other.TextParameters) && TextLocaleTextContext?.TextParameters.AreContentsEqual(other.TextLocaleTextContext?.TextParameters) != false);
    }

    /// <summary>Takes over what a newer one says.</summary>
    public virtual void UpdateToastParameters(object[] textParameters) => TextParameters = textParameters;

    public override string ToString() => $"[Toast: State={State}, TextParameters={TextParameters}, TextLocaleTextContext={TextLocaleTextContext}, IconIdentifier={IconIdentifier}, Data={Data}]";
}
