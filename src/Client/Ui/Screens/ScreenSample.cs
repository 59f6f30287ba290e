using System;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>
/// What a screen may show in the game, for whoever looks at it alone: <c>./play --screen NAME</c>, and the tests that open every screen. The class
/// stands beside the screen, under its name with "Sample" behind it.
/// </summary>
public abstract class ScreenSample
{
    /// <summary>The context of the screen. Made when the player is at home, so that it may ask services and models.</summary>
    public abstract object Make();

    /// <summary>Null for a screen that has no sample; it is shown without a context then.</summary>
    /// <param name="screen">The name of its template.</param>
    public static object? Of(string screen) => ClientCode.Types
        .FirstOrDefault(type => type.IsSubclassOf(typeof(ScreenSample)) && type.Name == screen + "Sample") is { } sample
        ? ((ScreenSample)Activator.CreateInstance(sample)!).Make()
        : null;
}
