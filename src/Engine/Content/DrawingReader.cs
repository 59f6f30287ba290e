/*
 * Turns a Material or Sprite element into the engine object that it describes. Read picks the
 * branch by the wanted type; both branches look at attributes only, send typed values through the
 * loader's value reader and fetch pictures from its asset source. Problems go to the loader as
 * faults with the file's path, and a wrong attribute doesn't stop the others from being read. Null
 * comes back when the shader is unknown or the picture is missing.
 */
using System;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Xml.Linq;

namespace Vantro.Engine.Content;

/// <summary>
/// Reads what is drawn with:
/// <code>
/// &lt;Material shader="unlit" queue="3000" keywords="GLOW" _Color="accent 40%" _Size="2,3" _MainTex="pictures/sun" /&gt;
/// &lt;Sprite picture="pictures/frame" area="0,0,64,64" border="12" pivot="0.5" pixelsPerUnit="200" /&gt;
/// </code>
/// </summary>
internal sealed class DrawingReader(ContentLoader loader, AuthoredFile file)
{
    public static bool Reads(Type type) => type == typeof(Material) || type == typeof(Sprite);

    public static bool Reads(XElement element) => element.Name.LocalName is nameof(Material) or nameof(Sprite);

    /// <summary>
    /// Expects a type that Reads accepts, since anything but a material is treated as a sprite.
    /// </summary>
    public EngineObject? Read(Type type, XElement element) => type == typeof(Material) ? ReadMaterial(element) : ReadSprite(element);

    private Material? ReadMaterial(XElement element)
    {
        // Without the attribute the name is empty and takes the same path as a misspelt one.
        var name = (string?)element.Attribute("shader") ?? "";
        var shader = Shader.Find(name);
        if (shader == null)
        {
            // Without anything to draw on there are no shaders either.
            if (Shader.All.Count > 0)
            {
                Fault(element, ContentError.MissingReference, $"There is no shader '{name}'.{Spelling.Hint(name, Shader.All.Select(static s => s.Name))}");
                return null;
            }

            // A shader that carries just its name lets the material be built and its other
            // attributes be checked all the same.
            shader = new Shader { Name = name };
        }

        var material = new Material(shader!) { Name = file.Name };
        foreach (var attribute in element.Attributes())
        {
            switch (attribute.Name.LocalName)
            {
                // The shader was used above, and an id has no effect here; without this case both
                // would be reported as unknown.
                case "shader" or "id":
                    break;
                case "queue":
                    material.Queue = Value<int>(attribute);
                    break;
                case "keywords":
                    Array.ForEach(attribute.Value.Split(' '), keyword => material.SetKeyword(keyword, true));
                    break;
                case ['_', ..] value:
                    SetValue(material.Values, value, attribute);
                    break;
                default:
                    Fault(attribute, ContentError.UnknownField, $"A material has no '{attribute.Name}'; values of its shader begin with '_'.");
                    break;
            }
        }

        return material;
    }

    /// <summary>One to four numbers, a colour, or else a picture.</summary>
    private void SetValue(ShaderValues values, string name, XAttribute attribute)
    {
        // Names are replaced before the numbers are counted: with a measure "gap" of 8, "$gap,2"
        // becomes "8,2" and passes as two numbers.
        var text = loader.Look.Resolve(attribute.Value);
        var numbers = text.Split(',');
        // The order decides what a text means: numbers first, then a colour, and a picture only
        // when it is neither. "2,3" has two parts that parse and becomes (2, 3, 0, 0); five
        // numbers fail this test.
        if (numbers.Length <= 4 && Array.TrueForAll(numbers, static n => float.TryParse(n, CultureInfo.InvariantCulture, out _)))
        {
            var vector = Vector4.Zero;
            for (var i = 0; i < numbers.Length; i++)
            {
                vector[i] = float.Parse(numbers[i], CultureInfo.InvariantCulture);
            }

            values.SetVector(name, vector);
        }
        else if (loader.Look.TryReadColor(text, out var color))
        {
            values.SetColor(name, color);
        }
        else if (Picture(attribute) is { } texture)
        {
            // Picture has already reported a missing one, so otherwise the value just stays unset.
            values.SetTexture(name, texture);
        }
    }

    private Sprite? ReadSprite(XElement element)
    {
        if (element.Attribute("picture") is not { } picture)
        {
            Fault(element, ContentError.UnwiredReference, "A sprite needs a picture.");
            return null;
        }

        // Loaded before the area is read, because the default area needs the size of the picture.
        if (Picture(picture) is not { } texture)
        {
            return null;
        }

        // The four numbers are x, y, width and height, as the default shows.
        var area = element.Attribute("area") is { } a ? Value<Vector4>(a) : new Vector4(0, 0, texture.Width, texture.Height);
        return new Sprite(
            texture, new Rect(area.X, area.Y, area.Z, area.W), element.Attribute("pivot") is { } p ? Value<Vector2>(p) : new Vector2(0.5f),
            element.Attribute("pixelsPerUnit") is { } density ? Value<float>(density) : 100, element.Attribute("border") is { } b ? Value<Vector4>(b) : default)
        {
            Name = file.Name,
        };
    }

    private Texture? Picture(XAttribute attribute)
    {
        // Told before loading, so that a listener also hears of pictures that turn out to be
        // missing.
        loader.Referred?.Invoke(file, attribute.Value);
        var texture = loader.Source.Load(attribute.Value, typeof(Texture)) as Texture;
        if (texture is null)
        {
            Fault(attribute, ContentError.MissingReference, $"There is no picture '{attribute.Value}'.");
        }

        return texture;
    }

    /// <summary>
    /// The value reader uses one out parameter for both outcomes, the value or the error message,
    /// hence the two casts. After a fault the result is the default of T, not the default for an
    /// absent attribute: a wrong pivot gives (0, 0), a missing one (0.5, 0.5).
    /// </summary>
    private T Value<T>(XAttribute attribute) where T : struct
    {
        if (loader.Values.TryRead(typeof(T), attribute.Value, out var value))
        {
            return (T)value!;
        }

        Fault(attribute, ContentError.WrongValue, (string)value!);
        return default;
    }

    private void Fault(XObject place, ContentError error, string message) => loader.Report(ContentFault.At(file.Path, place, error, message));
}
