using System;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading.Tasks;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>The pictures of portraits and frames, which the server offers one by one.</summary>
internal sealed class PortraitSource(string contentFolder, XDocument icons, FaceSource faces, PictureStore pictures)
{
    private const string Folder = "portraits";

    public void Pack(OutputFolder output, Action<ContentFault> report)
    {
        foreach (string drawing in Directory.GetFiles(Path.Combine(contentFolder, Folder), "*.svg"))
            ContentException.Try(drawing, report, () => Write(Path.GetFileNameWithoutExtension(drawing), File.ReadAllBytes(drawing)));

        string list = Path.Combine(contentFolder, Folder + ".xml");
        var avatars = ContentException.LoadXml(list, report).Root!.Elements("avatar").ToLookup(static avatar => avatar.Attribute("face") != null);
        var people = avatars[true].ToLookup(avatar => faces.Has((string)avatar.Attribute("face")!));
        foreach (var unknown in people[false])
            report(ContentFault.At(list, unknown, ContentError.MissingReference, $"Nobody in faces.xml is called '{(string?)unknown.Attribute("face")}'."));
        Parallel.ForEach(people[true], avatar =>
        {
            byte[] picture = faces.PaintAvatar((string)avatar.Attribute("face")!, pictures);
            lock (output)
                output.Write(FileOf(avatar), picture);
        });
        foreach (var avatar in avatars[false])
        {
            string icon = (string?)avatar.Attribute("icon") ?? "";
            if (icons.Root!.Elements().FirstOrDefault(known => (string?)known.Attribute("name") == icon) is not { } shape)
            {
                report(ContentFault.At(list, avatar, ContentError.MissingReference, $"There is no icon '{icon}'."));
                continue;
            }
            byte[] svg = Encoding.UTF8.GetBytes(Draw(shape, (string?)avatar.Attribute("colour") ?? ""));
            output.Write(FileOf(avatar), pictures.Take(svg, 1, () => Pictures.Paint(svg, 1)));
        }

        static string FileOf(XElement avatar) => $"{Folder}/avatar_texture_{(string?)avatar.Attribute("art")}.png";

        void Write(string name, byte[] svg) => output.Write($"{Folder}/{name}.png", pictures.Take(svg, 1, () => Pictures.Paint(svg, 1)));
    }

    /// <summary>A sign on its colour, lit from above.</summary>
    private static string Draw(XElement icon, string colour) => $"""
        <svg xmlns="http://www.w3.org/2000/svg" width="256" height="256" viewBox="0 0 256 256">
          <defs><radialGradient id="light" cx="0.4" cy="0.25" r="0.9"><stop offset="0" stop-color="#FFFFFF" stop-opacity="0.35" /><stop offset="1" stop-color="#000000" stop-opacity="0.5" /></radialGradient></defs>
          <rect width="256" height="256" fill="{colour}" /><rect width="256" height="256" fill="url(#light)" />
          <g transform="translate(68 68) scale({120f / (int)icon.Attribute("size")!})" color="#F4F7FC" fill="#F4F7FC">{string.Concat(icon.Nodes())}</g>
        </svg>
        """;
}
