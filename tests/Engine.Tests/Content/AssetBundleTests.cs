/*
 * Writes small bundles into memory, opens them again and compares what comes back. The tests hold
 * the format to three rules: equal assets give equal bytes, a file that was cut off is refused on
 * opening, and a library that loses a bundle keeps what others brought. The last test puts its own
 * picture readers into static hooks of AssetLibrary to see when pixels are read.
 */
using System.IO;
using System.Linq;
using Vantro.Engine;
using Vantro.Engine.Content;
using Xunit;

namespace Orvex.Engine.Tests.Content;

public sealed class AssetBundleTests
{
    private static readonly (string, AssetKind, string, byte[])[] Assets =
    [
        ("b/long", AssetKind.Text, "b/long.txt", new byte[5000]),
        ("a/short", AssetKind.Data, "a/short.bin", [1, 2, 3]),
    ];

    [Fact]
    public void The_same_assets_give_the_same_bytes_and_come_back_whole()
    {
        byte[] bytes = Write(Assets);
        // The table lists b before a, and the bundle sorts by id, so the order of the input can't
        // show. 5000 zeros in under 1000 bytes prove that content is compressed.
        Assert.Equal(bytes, Write([.. Assets.Reverse()]));
        Assert.True(bytes.Length < 1000);

        var bundle = AssetBundle.Open(new MemoryStream(bytes));
        Assert.Equal(["short", "long"], bundle.Assets.Select(asset => asset.Name));
        Assert.Equal([1, 2, 3], bundle.Read(bundle.Find("short")!));
        Assert.Equal(new byte[5000], bundle.Read(bundle.Find("long")!));
        EngineObject.DestroyNow(bundle);
        // The variable still holds the object, so this goes through the == of the engine, which
        // takes a destroyed object for null. Assert.Null would see the reference.
        Assert.True(bundle == null);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(30)]
    [InlineData(-1)]
    public void A_cut_off_file_is_refused(int length)
    {
        byte[] bytes = Write(Assets);
        // Throws wants exactly this type, so an EndOfStreamException from a reader wouldn't do. -1
        // stands for all but the last byte, which Open has to miss without reading an asset.
        Assert.Throws<InvalidDataException>(() => AssetBundle.Open(new MemoryStream(length < 0 ? bytes[..^1] : bytes[..length])));
    }

    [Fact]
    public void A_closed_bundle_takes_no_element_of_another_along()
    {
        var library = new AssetLibrary();
        var (shared, other) = (Holding("templates/Icon"), Holding("resources/Icon"));
        library.Add(shared);
        library.Add(other);
        library.Remove(other);
        // Both bundles hold an Icon, and the first one added still answers after the second has
        // gone.
        Assert.Equal("templates/Icon", ((IAssetSource)library).TemplateOf("Icon"));
        library.Remove(shared);
        Assert.Null(((IAssetSource)library).TemplateOf("Icon"));

        static AssetBundle Holding(string id) => AssetBundle.Open(new MemoryStream(Write([(id, AssetKind.Text, id, [])])));
    }

    /// <summary>Lists name hundreds, and few of them are seen. One that is damaged must not end the drawing.</summary>
    [Fact]
    public void A_picture_has_its_size_at_once_and_its_pixels_when_it_is_drawn()
    {
        int read = 0;
        AssetLibrary.PictureMeasurer = static file => new Texture(file[0], 1);
        AssetLibrary.PictureReader = file =>
        {
            read++;
            var texture = new Texture(file[0], 1);
            // In these made-up files byte 0 is the width and byte 1 the first byte of the pixels,
            // where 0 means damaged. The damaged one, two pixels wide, still uploads 2 * 4 zeros.
            texture.Data[0] = file[1] > 0 ? file[1] : throw new InvalidDataException();
            return texture;
        };
        try
        {
            var library = new AssetLibrary();
            library.Add(AssetBundle.Open(new MemoryStream(Write([("whole", AssetKind.Picture, "", [1, 7]), ("damaged", AssetKind.Picture, "", [2, 0])]))));
            var (whole, damaged) = ((Texture)library.Load("whole", typeof(Texture))!, (Texture)library.Load("damaged", typeof(Texture))!);
            Assert.Equal((1, 2, 0), (whole.Width, damaged.Width, read));
            Assert.Equal([7, 0, 0, 0], whole.TakeUpload()!);
            Assert.Equal(new byte[8], damaged.TakeUpload()!);
        }
        finally
        {
            (AssetLibrary.PictureMeasurer, AssetLibrary.PictureReader) = (null, null);
        }
    }

    private static byte[] Write((string, AssetKind, string, byte[])[] assets)
    {
        var file = new MemoryStream();
        AssetBundle.Write(file, assets);
        return file.ToArray();
    }
}
