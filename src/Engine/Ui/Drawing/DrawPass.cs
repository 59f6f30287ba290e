namespace Vantro.Engine.Ui;

/// <summary>Commands that one camera draws over its scene; those without a camera lie over everything.</summary>
public readonly record struct DrawPass(Component? Camera, int First, int Count);
