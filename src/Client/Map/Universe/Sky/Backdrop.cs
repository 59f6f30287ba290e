/*
 * Builds a sky once and then only shifts it. CollectComponents finds the overlay and the templates
 * that OnCreate needs; OnCreate colours a sphere for the clouds, then makes the stars and the
 * extras. UpdateInput adds up the movement of the map, and OnBlockUpdate turns the sum into
 * texture offsets for the overlay and the stars. The mean colour of the clouds also tints the
 * ambient light, both on creation and when the sky is enabled again.
 */
using System;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>
/// The sky of a system: clouds of three colours, stars, and a few large stars and trails. All of it follows from one seed, and moves a little
/// with the map, near layers more than far ones.
/// </summary>
public partial class Backdrop : BuildingBlock
{
    const string SystemViewKeyword = "BACKDROP_SYSTEM_VIEW";

    /// <summary>
    /// Map units to texture offset: a movement of 10,000 becomes 0.02, which the default strengths
    /// raise to 0.1 for the main layer and 0.2 for the extra one.
    /// </summary>
    const float ParallaxScale = 2e-6f;

    /// <summary>Clouds are soft, and painting them is dear.</summary>
    const int CloudsWidth = 640;
    const int CloudsHeight = 360;

    /// <summary>What things get from a sky without clouds.</summary>
    static readonly Color EmptySpace = new(0.10f, 0.13f, 0.20f);

    /// <summary>
    /// Goes to the dice, the noises and the cloud shader, so a new value changes all of them
    /// together.
    /// </summary>
    [Stored] public int seed = 1;
    [Stored] public Gradient channelR = Gradient.Parse("#000 #2A1A3C #6B3A5E");
    [Stored] public Gradient channelG = Gradient.Parse("#000 #10283A #2E5A66");
    [Stored] public Gradient channelB = Gradient.Parse("#000 #101C40 #34507E");

    /// <summary>Values of the shader that paints the clouds: their shape.</summary>
    [Stored(Optional = true)] Material? clouds;

    [Stored] public float OverlayMainParallaxStrength = 5;
    [Stored] public float OverlayExtraParallaxStrength = 10;
    [Stored] public StarfieldElementColor[] starfieldColorPalette = [new()];
    [Stored] HashedGameEvent _moodSFX = null!;

    /// <summary>
    /// An exponent on the noise: a value of 0.5 becomes 0.41 at 1.3 and 0.59 at 0.75, so a higher
    /// contrast moves the middle towards the start of the ramp.
    /// </summary>
    [BuildingBlockParameter("Red contrast", 0.75, 1.3)][Stored] public float channelRContrast = 1;
    [BuildingBlockParameter("Green contrast", 0.75, 1.3)][Stored] public float channelGContrast = 1;
    [BuildingBlockParameter("Blue contrast", 0.75, 1.3)][Stored] public float channelBContrast = 1;
    /// <summary>
    /// A share of the full colour circle, added to the ramp's hue: 0.5 gives the opposite hue,
    /// while -1 and 1 both lead back to the same one.
    /// </summary>
    [BuildingBlockParameter("Red hue", -1, 1)][Stored] public float channelRHue;
    [BuildingBlockParameter("Green hue", -1, 1)][Stored] public float channelGHue;
    [BuildingBlockParameter("Blue hue", -1, 1)][Stored] public float channelBHue;
    [BuildingBlockParameter("Overall intensity", 0.65, 1)][Stored] public float overallIntensity = 0.85f;
    [BuildingBlockParameter("Frequency", 0.05, 0.65)][Stored] public float frequency = 0.15f;
    /// <summary>
    /// Added once for green and twice for blue. The defaults give frequencies of 0.15, 0.14 and
    /// 0.13.
    /// </summary>
    [BuildingBlockParameter("Channel frequency offset", -0.04, 0.04)][Stored] public float channelFrequencyOffset = -0.01f;
    [BuildingBlockParameter("Smallest star", 0.35, 0.65)][Stored] public float minStarSize = 0.5f;
    [BuildingBlockParameter("Largest star", 1, 1.5)][Stored] public float maxStarSize = 1.1f;
    /// <summary>
    /// Counts only in the system view; elsewhere MaxStars uses 4.
    /// </summary>
    [BuildingBlockParameter("Stars", 1, 4)][Stored] public int maxStarsMultiplier = 1;
    [BuildingBlockParameter("Extra layer brightness", 0, 1)][Stored] public float overlayExtraTexBrightness = 1;
    [BuildingBlockParameter("Extra layer U", -1, 1)][Stored] public float overlayExtraTextureU = 0.25f;
    [BuildingBlockParameter("Extra layer V", -1, 1)][Stored] public float overlayExtraTextureV = 0.25f;
    [BuildingBlockParameter("Large stars", 0, 4)][Stored] public int bigStarsCount = 1;
    [BuildingBlockParameter("Trails", 0, 4)][Stored] public int conTrailsCount = 1;

    Vector2 _parallaxOffset;
    MeshRenderer? _overlayRenderer;
    Material? _overlayMat;
    RenderTexture? _multiTex;
    /// <summary>
    /// Black until UpdateBackdrop has run, which keeps ShineOnThings from touching the ambient
    /// light before that.
    /// </summary>
    Color _meanColor = Color.Black;

    public override BuildingBlockTag MainTag => BuildingBlockTag.Backdrop;

    /// <summary>What the place sounds like; null for the usual.</summary>
    public HashedGameEvent? MoodSFX => _moodSFX;

    bool IsInSystemView => state == BuildingBlockState.SystemView;

    /// <summary>Moves the sky with the map.</summary>
    public void UpdateInput(float delta_x, float delta_y, float systemRadius)
    {
        if (IsInSystemView)
            _parallaxOffset += new Vector2(delta_x, delta_y);
    }

    protected override void CollectComponents(Transform root)
    {
        base.CollectComponents(root);
        _overlayRenderer = root.SceneObject.Find("overlay") is { } overlay ? overlay.GetComponent<MeshRenderer>() : null;
        _bigStarTemplate = TakeTemplate("big_stars");
        _conTrailTemplate = TakeTemplate("contrails");

        SceneObject? TakeTemplate(string name)
        {
            var template = root.SceneObject.Find(name);
            // Templates stay hidden; UpdateExtras shows only their copies.
            if (template != null)
                template.SetActive(false);
            return template;
        }
    }

    /// <summary>The system may have been kept, and is shown again.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        ShineOnThings();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The order counts: the extras go on with the dice as the star parts leave them, and the
        // layer is set once the generated objects exist.
        UpdateBackdrop();
        UpdateStarfield();
        UpdateExtras();
        Layers.Set(SceneObject, Layers.IndexOf(UniverseSkyLayer));
    }

    protected override void OnBlockUpdate()
    {
        // Holds the sky at the origin in its own size, so that only the parallax offsets move it.
        Transform.Position = Vector3.Zero;
        Transform.LocalScale = Vector3.One;
        var shift = -ParallaxScale * _parallaxOffset;
        if (_overlayMat != null)
            UpdateOverlay(_overlayMat!, shift);
        UpdateStars(shift);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DestroyNow(_multiTex);
        DestroyNow(_overlayMat);
        DestroyStars();
    }

    /// <summary>Colours the clouds: three noises, each with a ramp of its own, added at each corner of the sphere.</summary>
    void UpdateBackdrop()
    {
        if (_overlayRenderer == null || Shader.Find("Hidden/Universe/Backdrop") is not { } shader)
            return;

        _overlayMat = new Material(shader);
        _overlayRenderer.SharedMaterial = _overlayMat;
        SharedDice.Seed(seed);
        // The order of the draws is part of the look: another draw before or between these would
        // change the sky of a given seed.
        var (r1, r2, r3) = (InCube(), InCube(), InCube());
        var mesh = Sphere.OfDetail(1 << SkyDetail);
        // The colours go into a separate mesh, so the sphere that OfDetail returns is left as it
        // is.
        var own = new Mesh { Name = "sky" };
        own.Positions.AddRange(mesh.Positions);
        own.Triangles.AddRange(mesh.Triangles);
        var light = Vector4.Zero;
        foreach (var place in mesh.Positions)
        {
            // The seeds are divided as whole numbers: 9 gives 9, 4 and 2, while 1 gives 1, 0 and
            // 0. Green and blue then share a noise and differ by their offsets and frequencies.
            var sum = Channel(place + 2 * r1, frequency, seed, channelR, channelRContrast, channelRHue)
                + Channel(place + 1.9f * r3, frequency + channelFrequencyOffset, seed / 2, channelG, channelGContrast, channelGHue)
                + Channel(place + 1.5f * r2, frequency + 2 * channelFrequencyOffset, seed / 4, channelB, channelBContrast, channelBHue);
            // Adding three colours also adds their alpha, hence the reset to 1.
            own.Colors.Add((sum * overallIntensity) with { A = 1 });
            light += (Vector4)sum;
        }

        // Taken before overallIntensity, which doesn't matter to ShineOnThings, as it scales by
        // the strongest channel.
        _meanColor = light / mesh.Positions.Count;
        ShineOnThings();

        own.Apply();
        _overlayRenderer.Mesh = own;

        static Vector3 InCube() => new(SharedDice.Range(-1f, 1f), SharedDice.Range(-1f, 1f), SharedDice.Range(-1f, 1f));
    }

    /// <summary>The dark sides of ships take a little of the sky's colour.</summary>
    void ShineOnThings()
    {
        // Scales the mean until its strongest channel equals the blue of EmptySpace, so a bright
        // sky changes the tint but not the level. A mean of (0.4, 0.2, 0.1) becomes (0.2, 0.1,
        // 0.05), and the mix is (0.16, 0.112, 0.11). The check for more than 0 also prevents a
        // division by zero.
        var strongest = MathF.Max(_meanColor.R, MathF.Max(_meanColor.G, _meanColor.B));
        if (IsInSystemView && strongest > 0)
            Surroundings.AmbientLight = Color.Lerp(EmptySpace, _meanColor * (EmptySpace.B / strongest), 0.6f);
    }

    static Color Channel(Vector3 place, float frequency, int seed, Gradient ramp, float contrast, float hue)
    {
        var p = Vectors.Unit(place) * frequency;
        var noise = NoiseUtils.GradientCoherentNoise3D(p.X, p.Y, p.Z, seed);
        // Negative noise with a fractional contrast gives NaN, which the next line turns into 0,
        // the start of the ramp.
        var at = MathF.Pow((float)noise, contrast);
        var hsv = ramp.At(float.IsNaN(at) ? 0 : Math.Clamp(at, 0, 1)).ToHsv();
        // Adding 1 keeps the remainder from going negative: a hue of 0.1 shifted by -0.3 becomes
        // 0.8.
        return Color.FromHsv((hsv.X + hue + 1) % 1, hsv.Y, hsv.Z);
    }

    /// <summary>The shape of the clouds follows from the seed alone.</summary>
    void PaintClouds()
    {
        // Without a device or shader _multiTex stays null, and UpdateOverlay tries again in the
        // next update.
        if (GraphicsDevice.Current is not { } device || Shader.Find("Hidden/BackdropCopy") is not { } shader)
            return;

        // Works on a copy, so the seed isn't written into the material that was assigned.
        var painter = clouds == null ? new Material(shader) : new Material(clouds);
        painter.Values.SetFloat("_Seed", seed);
        // The second layer looks beyond the edge.
        _multiTex = new RenderTexture(CloudsWidth, CloudsHeight, depth: false) { Name = $"StarPart_OverlayBackdrop_{Name}(Generated)", Wrap = TextureWrap.Mirror };
        device.Copy(Texture.White, _multiTex, painter);
        DestroyNow(painter);
    }

    void UpdateOverlay(Material overlay, Vector2 shift)
    {
        if (_multiTex == null)
            PaintClouds();
        overlay.SetKeyword(SystemViewKeyword, IsInSystemView);
        // Flips only this method's copy; UpdateStars gets the shift with its sign unchanged.
        shift.X = -shift.X;
        overlay.SetTexture("_MultiTex", _multiTex, Vector2.One, shift * OverlayMainParallaxStrength);
        // The first two values are the tiling, the last two the offset: the authored U and V plus
        // the shift.
        overlay.Values.SetVector("_ExtraTex_ST", new Vector4(Vector2.One, overlayExtraTextureU + shift.X * OverlayExtraParallaxStrength, overlayExtraTextureV + shift.Y * OverlayExtraParallaxStrength));
        overlay.Values.SetFloat("_ExtraTexBrightness", overlayExtraTexBrightness);
    }
}
