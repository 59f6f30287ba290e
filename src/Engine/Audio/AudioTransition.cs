namespace Vantro.Engine;

/// <summary>A piece that leads from one part of a switch to another. An empty name stands for every part.</summary>
public sealed class AudioTransition
{
    [Stored] public string From = "";

    [Stored] public string Via = "";

    [Stored] public string To = "";
}
