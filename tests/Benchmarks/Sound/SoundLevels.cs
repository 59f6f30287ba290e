/*
 * Makes a table with a row for each piece of music: its length, its loudness and the share of a
 * processor core that making it takes. Measure lists the files through ContentFolder, loads each
 * as a SoundPatch, times the making of its samples and passes those to Loudness. ContentFolder
 * finds the content in the source tree and serves as the source for its own loader.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Text;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.Benchmarks.Sound;

/// <summary>How loud each piece of music is, and what it costs to play.</summary>
public sealed class SoundLevels : IMeasurement
{
    public string Name => "loudness of the music";

    public string Measure()
    {
        var content = new ContentFolder();
        // The empty first line puts the heading below the name that the program prints in front of
        // the result.
        var table = new StringBuilder().AppendLine().AppendLine("piece            seconds  whole LUFS  loudest 0.4 s  peak dBFS  of one core");
        foreach (var piece in content.FilesIn("sounds/music").Concat(content.FilesIn("resources/Music")).Select(content.Loader.LoadSettings).OfType<SoundPatch>())
        {
            var watch = Stopwatch.StartNew();
            float[] samples = piece.Make().Samples;
            // Read before the loudness is worked out, so that only the making counts. Two seconds
            // of work for a piece of 100 seconds give 0.02, shown as a percentage.
            double cost = watch.Elapsed.TotalSeconds / piece.Length;
            var level = Loudness.Of(samples);
            table.AppendLine($"{piece.Name,-16} {piece.Length,7:0} {level.Whole,11:0.0} {level.Loudest,14:0.0} {level.Peak,10:0.0} {cost,12:P1}");
        }

        return table.ToString();
    }

    /// <summary>The files as their authors see them.</summary>
    private sealed class ContentFolder : IAssetSource
    {
        private readonly string _folder;

        public ContentFolder()
        {
            var above = new DirectoryInfo(AppContext.BaseDirectory);
            while (!Directory.Exists(_folder = Path.Combine(above!.FullName, "content", "sounds")))
                above = above.Parent;
            // Back from content/sounds to content, because ids begin with the folder below it,
            // such as "sounds/music".
            _folder = Path.GetDirectoryName(_folder)!;
            // The loader is given this object, so the folder has to be known first.
            Loader = new ContentLoader(new ContentTypes([]), this, static fault => Console.WriteLine(fault));
        }

        public ContentLoader Loader { get; }

        public AuthoredFile? Open(string id)
        {
            string file = Path.Combine(_folder, id + ".xml");
            if (id == Look.Id || !File.Exists(file))
                return null;
            using var stream = File.OpenRead(file);
            return AuthoredFile.Read(id, file, stream, static fault => Console.WriteLine(fault));
        }

        /// <summary>
        /// Gives ids in the form that Open takes, without the extension, and in an order that
        /// doesn't depend on the file system.
        /// </summary>
        public IEnumerable<string> FilesIn(string folder) =>
            Directory.EnumerateFiles(Path.Combine(_folder, folder), "*.xml").Order(StringComparer.Ordinal).Select(file => $"{folder}/{Path.GetFileNameWithoutExtension(file)}");

        public string? TemplateOf(string element) => null;

        public object? Load(string id, Type type) => null;
    }
}
