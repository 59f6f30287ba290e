using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using Orvex.Benchmarks.Goals;
using Orvex.LocalServer;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine.Input;

namespace Orvex.Game.Tests.Bench;

/// <summary>The short form of a measurement: few of everything, no pictures, and time that passes only with the frames.</summary>
/// <param name="isWhole">All of everything, though.</param>
internal sealed class ShortForm(bool isWhole = false) : Extent
{
    public override int Of(int all, int few) => isWhole ? all : Math.Min(all, few);

    public override PlayedMap Play(bool isDrawn, int galaxies, int width, int height) => new SteppedMap(galaxies);

    private sealed class SteppedMap : PlayedMap
    {
        private readonly DirectoryInfo? _content;
        private readonly PlayBench _bench;
        private int _frames;

        public SteppedMap(int galaxies)
        {
            _content = galaxies == 1 ? null : Directory.CreateTempSubdirectory("orvex-galaxies-");
            _bench = new PlayBench("MasterScene", content: _content is null ? null : WideGalaxy.Write(_content.FullName, galaxies));
            try
            {
                RunUntil(static () => Hub.Initialized && Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior);
                Run(30);
            }
            catch
            {
                // Or each later test of this process would fail with it.
                Dispose();
                throw;
            }
        }

        protected override TimeSpan Now => TimeSpan.FromSeconds(_frames * FrameTime);

        public override void Dispose()
        {
            _bench.Dispose();
            _content?.Delete(recursive: true);
        }

        protected override ServerAddress Server => _bench.Server.Address;

        public override void LoseAnswers(int oneIn)
        {
            // A late answer would hold up the frames, which wait for all that is on its way.
            _bench.ExpectAnyErrors();
            _bench.Control($"lose / 1 {oneIn * 2}");
            _bench.Control($"halve / 2 {oneIn * 2}");
        }

        public override List<string> FindDifferences() => _bench.FindDifferences(wait: 0.5f);

        public override void Silence(bool isSilent)
        {
            // The short form says nothing between two frames.
        }

        public override double DrawAlone() => Step().Clock;

        public override void WaitForSpareWork() => Run(1);

        public override Opening Watch(Action act)
        {
            const int untilAllStands = 30, atRest = 4;
            var before = Sight.OfThisFrame();
            act();
            Run(1);
            // Or else its tip comes up a while later.
            InputQueue.Push(InputEvent.MouseMove(Vector2.One));
            Run(untilAllStands);
            var pictures = new List<Sight>();
            while (pictures.Count < atRest)
            {
                Run(1);
                pictures.Add(Sight.OfThisFrame());
            }

            return Sight.FindNew(before, pictures).Count > 0 ? default(Opening) with { Last = "" } : throw new InvalidOperationException("Nothing has opened.");
        }

        protected override FrameCost Step()
        {
            _frames++;
            _bench.Step();
            return default;
        }
    }
}
