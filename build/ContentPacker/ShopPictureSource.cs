using System;
using System.IO;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>The pictures that the shop puts on its cards. The server offers them one by one, so that new offers need no new version of the game.</summary>
internal sealed class ShopPictureSource(string contentFolder, PictureStore pictures)
{
    private const string Folder = "shop";

    public void Pack(OutputFolder output, Action<ContentFault> report)
    {
        foreach (string drawing in Directory.GetFiles(Path.Combine(contentFolder, Folder), "*.svg"))
        {
            byte[] svg = File.ReadAllBytes(drawing);
            ContentException.Try(drawing, report, () => output.Write($"{Folder}/{Path.GetFileNameWithoutExtension(drawing)}.png", pictures.Take(svg, 1, () => Pictures.Paint(svg, 1))));
        }
    }
}
