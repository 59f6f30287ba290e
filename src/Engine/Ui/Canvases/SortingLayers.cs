using System;
using System.Collections.Generic;

namespace Vantro.Engine.Ui;

/// <summary>The named layers of canvases, from the back to the front.</summary>
public static class SortingLayers
{
    public const string Default = "Default";

    private static readonly string[] Layers = ["Background", Default, "Hud", "Dialog", "Tutorial", "Loading", "Error", "Debug"];

    public static IReadOnlyList<string> Names => Layers;

    /// <summary>Place of a layer in the order. An unknown name stands for the default one.</summary>
    public static int IndexOf(string name)
    {
        var index = Array.IndexOf(Layers, name);
        return index < 0 ? Array.IndexOf(Layers, Default) : index;
    }
}
