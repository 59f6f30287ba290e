namespace Vantro.Engine.Ui;

/// <summary>Commands that one camera draws over its scene; those without a camera lie over everything.</summary>
public readonly record struct DrawPass(Camera? Camera, int First, int Count);
