using System;

namespace Vantro.Client.UI;

/// <summary>A screen's context that has a say in its back button.</summary>
public interface IBackButtonContext
{
    GenericButtonContext? ButtonContext { get; }

    /// <summary>Runs after the way back was taken.</summary>
    Action? OnBackButtonClicked { get; }
}
