/*
 * Adds a glow and a colour correction to a camera's picture through a chain of passes. OnCreated
 * builds the chain once: one pass picks out what is bright, pairs of passes blur it across and up,
 * and the last one composes. OnEnabled and OnDisabled put the chain into the camera's passes and
 * take it out, while OnLateUpdate fits the targets to the view and hands the current settings to
 * the materials. If a shader is missing, the chain stays empty and OnLateUpdate returns at once.
 */
using System;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>Lets what is bright shine over its edges, and gives the picture of the camera on the same object other colours.</summary>
public class ComboPostProcess : Behaviour
{
    const string BloomKeyword = "PP_BLOOM";
    const string ColorKeyword = "PP_COLOR_CORRECT";

    static readonly int ThresholdId = NameHash.Of("_Threshold");
    static readonly int WayId = NameHash.Of("_Way");
    static readonly int RadiusId = NameHash.Of("_Radius");
    static readonly int IntensityId = NameHash.Of("_BloomIntensity");
    static readonly int BloomId = NameHash.Of("_BloomTex");
    static readonly int RampId = NameHash.Of("_ColorCorrectionRampTex");

    [Stored] bool m_Bloom = true;

    /// <summary>How bright a thing is that shines over its edges.</summary>
    [Stored] float m_BloomLumaThreshold = 1;
    [Stored] float m_BloomIntensity = 1;
    /// <summary>
    /// Read only in OnCreated, where it sets the length of the chain, so a later change does not
    /// reach the passes.
    /// </summary>
    [Stored] int m_BlurIterations = 1;

    /// <summary>Pixels of the first blur; each further one reaches half as much more.</summary>
    [Stored] float m_BlurSpread = 1.5f;
    [Stored] DownsampleFactor m_BloomDownsampling = DownsampleFactor.Quarter;

    /// <summary>How much the shine rises and falls, and how fast.</summary>
    [Stored] float m_BloomTrembleAmplitude;
    [Stored] float m_BloomTrembleSpeed;

    [Stored] bool m_ColorCorrection;

    /// <summary>Says from left to right what becomes of dark and of bright, for each of the three colours.</summary>
    [Stored] Texture m_ColorCorrectionRamp;

    Camera Camera => Beside(ref field);
    CameraPass[] _passes = [];
    RenderTexture[] _targets = [];

    CameraPass Composite => _passes[^1];

    protected override void OnCreated()
    {
        if (Shader.Find("Hidden/Brightpass") is not { } bright || Shader.Find("Hidden/ComboComposite") is not { } composite || Shader.Find("blur") is not { } blur)
            return;

        _targets = [Target("bright"), Target("across"), Target("up")];
        // One pass for what is bright, two for each round of blur and one to compose, so two
        // rounds make six. The first round reads target 0 and later ones read target 2, which the
        // round before has filled.
        _passes = new CameraPass[2 + 2 * m_BlurIterations];
        _passes[0] = Pass(bright, null, _targets[0]);
        for (var i = 0; i < m_BlurIterations; i++)
        {
            _passes[1 + 2 * i] = Blur(i == 0 ? _targets[0] : _targets[2], _targets[1], Vector2.UnitX, i);
            _passes[2 + 2 * i] = Blur(_targets[1], _targets[2], Vector2.UnitY, i);
        }

        _passes[^1] = Pass(composite, null, null);
        // Without a round of blur nothing is drawn into target 2, so the unblurred bright parts
        // are taken instead.
        Composite.Material.Values.SetTexture(BloomId, _targets[m_BlurIterations > 0 ? 2 : 0]);

        CameraPass Blur(RenderTexture from, RenderTexture to, Vector2 way, int round)
        {
            var pass = Pass(blur, from, to);
            pass.Material.Values.SetVector(WayId, new Vector4(way, 0, 0));
            pass.Material.Values.SetFloat(RadiusId, (1 + 0.5f * round) * m_BlurSpread);
            return pass;
        }
    }

    protected override void OnEnabled() => Camera.Passes.AddRange(_passes);

    protected override void OnDisabled() => Camera.Passes.RemoveAll(pass => Array.IndexOf(_passes, pass) >= 0);

    protected override void OnLateUpdate()
    {
        if (_passes.Length == 0)
            return;

        var size = Camera.PixelRect.Size / (int)m_BloomDownsampling;
        foreach (var target in _targets)
        {
            // A view that comes out below one pixel leaves the targets at their old size. The
            // passes keep referring to the same objects, so nothing has to be assigned again after
            // a resize.
            if ((target.Width, target.Height) != ((int)size.X, (int)size.Y) && size.X >= 1 && size.Y >= 1)
                target.Resize((int)size.X, (int)size.Y);
        }

        foreach (var pass in _passes.AsSpan(..^1))
            pass.Enabled = m_Bloom;
        Composite.Enabled = m_Bloom || m_ColorCorrection;
        _passes[0].Material.Values.SetFloat(ThresholdId, Math.Clamp(m_BloomLumaThreshold, 0, 1));

        var material = Composite.Material;
        material.SetKeyword(BloomKeyword, m_Bloom);
        material.SetKeyword(ColorKeyword, m_ColorCorrection);
        material.Values.SetFloat(IntensityId, m_BloomIntensity + Tremble());
        material.Values.SetTexture(RampId, m_ColorCorrectionRamp);
    }

    protected override void OnDestroyed()
    {
        Array.ForEach(_targets, DestroyNow);
        foreach (var pass in _passes)
            DestroyNow(pass.Material);
    }

    static RenderTexture Target(string name) => new(1, 1, depth: false, format: TextureFormat.RGBAHalf) { Name = $"bloom {name}" };

    /// <summary>
    /// Gives each pass a material of its own, because way and radius are set just once and a shared
    /// material would keep only the last ones.
    /// </summary>
    static CameraPass Pass(Shader shader, Texture? from, RenderTexture? to) => new(CameraStage.AfterAll, new Material(shader)) { Source = from, Target = to };

    /// <summary>Goes up and down again at an even pace.</summary>
    float Tremble()
    {
        // The remainder of a division by zero would be NaN and spoil the intensity.
        if (m_BloomTrembleAmplitude <= 0)
            return 0;

        // With an amplitude of 0.5 and a speed of 1, the result is 0.25 at time 0.25, 0.5 at 0.5,
        // 0.25 again at 0.75 and 0 at 1.
        var way = (float)(Clock.Time * m_BloomTrembleSpeed % (2 * m_BloomTrembleAmplitude));
        return m_BloomTrembleAmplitude - Math.Abs(way - m_BloomTrembleAmplitude);
    }
}
