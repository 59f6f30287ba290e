using System;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>Lets the topmost canvas keep about the same size in units on every screen.</summary>
public sealed class CanvasScaler : Behaviour
{
    [Stored] private Vector2 referenceResolution = new(1920, 1080);

    /// <summary>Takes the place of the other one while the screen is higher than wide; 0,0 for none.</summary>
    [Stored] private Vector2 upright;
    [Stored] private ScaleMatch fit = ScaleMatch.Expand;
    [Stored] private float match;

    /// <summary>The size in units that screens are made for.</summary>
    public Vector2 ReferenceResolution
    {
        get => referenceResolution;
        set
        {
            if (referenceResolution != value)
            {
                referenceResolution = value;
                Refit();
            }
        }
    }

    public ScaleMatch Fit
    {
        get => fit;
        set
        {
            fit = value;
            Refit();
        }
    }

    /// <summary>0 keeps the width, 1 the height.</summary>
    public float Match
    {
        get => match;
        set
        {
            match = value;
            Refit();
        }
    }

    public float FactorFor(Vector2 screen)
    {
        var madeFor = screen.Y > screen.X && upright != Vector2.Zero ? upright : referenceResolution;
        var ratio = screen / Vector2.Max(madeFor, Vector2.One);
        return fit switch
        {
            ScaleMatch.Expand => Math.Min(ratio.X, ratio.Y),
            ScaleMatch.Shrink => Math.Max(ratio.X, ratio.Y),
            _ => MathF.Pow(2, float.Lerp(MathF.Log2(ratio.X), MathF.Log2(ratio.Y), match)),
        };
    }

    protected override void OnEnabled() => Refit();

    protected override void OnDisabled() => Refit();

    private void Refit()
    {
        if (GetComponent<Canvas>() is { IsActiveAndEnabled: true } canvas)
        {
            canvas.Fit();
        }
    }
}
