/*
 * Poses one game for five pictures and writes them to docs/pictures in the source tree. Take
 * starts the game, has Settle shape the player and the world once, and then goes through the
 * scenes in order: pose, hide the controls, shoot, show them again. The scenes share the one
 * PosedGame, so each begins where the last one left it, and a change to one pose or to the order
 * can change the later pictures. The fight comes last and needs the most: Gather places the fleets
 * on the server before the client enters the system.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using Orvex.Benchmarks.Goals;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Control;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Research;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.ShipManagement;

namespace Orvex.Benchmarks.Pictures;

/// <summary>Pictures for whoever doesn't know the game, all of one game: its player has come some way, and has company. The README opens with the best of them.</summary>
static class FrontPictures
{
    /// <summary>
    /// The longest side of a saved picture; the game itself is drawn at 1920 by 1080.
    /// </summary>
    const int Width = 1280;

    /// <summary>For all that the README shows: whoever opens the page waits for them.</summary>
    const long MostBytes = 300_000;

    /// <summary>
    /// For the modules; the player is made two levels higher, 18.
    /// </summary>
    const int Level = 16;
    /// <summary>
    /// Ids of a module, a research and a ship. They are looked up in different places, so the two
    /// that are 1 don't clash.
    /// </summary>
    const long Foundry = 1, Prefabrication = 1, Gleaner = 4;
    const long BattleStar = 1173;

    /// <summary>The one in the dock.</summary>
    const int ShownFleet = 2;

    /// <summary>The fleets around the giant, as many as can be told apart.</summary>
    const int Fleets = 4;

    /// <summary>Between them and the giant.</summary>
    const float Radius = 34;

    /// <summary>In degrees, of the player's own and from one to the next.</summary>
    const double FirstAngle = 205, NextAngle = 50;

    /// <summary>What the player has of each resource.</summary>
    static readonly Dictionary<long, long> s_stores = new() { [1] = 4_650, [2] = 936_000, [3] = 612_000, [4] = 388_000 };

    /// <summary>So that neighbours differ in their colour.</summary>
    static readonly Dictionary<string, string> s_owners = new()
    {
        ["first_silence"] = "AMBER", ["sleepers_bay"] = "IRON", ["stopped_clocks"] = "SALT", ["old_toll"] = "NINE", ["two_flags"] = "LOST", ["shut_gate"] = "QH",
        ["cold_harbour"] = "AMBER", ["long_table"] = "SALT",
    };

    /// <returns>The exit code: 1 when they are too large.</returns>
    public static int Take()
    {
        // Climbs from the program's folder until the solution file is found. Above the root
        // GetDirectoryName gives null, which ends the search with the exception.
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Orvex.slnx")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("The pictures belong to the source tree.");
        string page = File.ReadAllText(Path.Combine(folder, "README.md"));
        using var game = new PosedGame(1920, 1080);
        Settle(game);
        long bytes = 0;
        // Mostly the game's world alone. Stars have their names, and officers are met on a page.
        foreach (var (name, pose, isShown) in new (string, Action<PosedGame>, Predicate<Canvas>)[]
        {
            ("station", Station, static _ => false), ("dock", Dock, static _ => false), ("officers", Officers, static _ => true),
            ("galaxy", Galaxy, static canvas => canvas.Name == "MapLabels"), ("fight", Fight, static _ => false),
        })
        {
            pose(game);
            var picture = new FileInfo(Path.Combine(folder, "docs", "pictures", name + ".webp"));
            // Takes only canvases that are enabled now, so that switching them on again below
            // doesn't show one that the game itself had hidden.
            var controls = Scenes.FindAll<Canvas>().FindAll(canvas => canvas.Enabled && !isShown(canvas));
            controls.ForEach(static canvas => canvas.Enabled = false);
            // One frame passes with the controls hidden before the picture is taken.
            game.Run(1);
            game.Shoot(picture.FullName, Width);
            controls.ForEach(static canvas => canvas.Enabled = true);
            // A FileInfo keeps what it has once read about its file, so it is told to look again
            // after the file is written.
            picture.Refresh();
            // A picture that the README doesn't name is still taken, but doesn't count towards the
            // limit.
            if (page.Contains(picture.Name, StringComparison.Ordinal))
                bytes += picture.Length;
            Console.WriteLine($"{picture.FullName}: {picture.Length / 1000} KB");
        }

        // Both numbers are cut to whole thousands: 300,500 bytes print as 300 and still give exit
        // code 1.
        Console.WriteLine($"{bytes / 1000} KB in the README, of at most {MostBytes / 1000}");
        return bytes <= MostBytes ? 0 : 1;
    }

    /// <summary>
    /// Works in three steps: the player's state is written in one transaction, commands then set
    /// the alliance and the territories, and after a restart the client is run until nothing
    /// interrupts it any more.
    /// </summary>
    static void Settle(PosedGame game)
    {
        var player = game.Get<AccountBook>().People()[0];
        game.Get<Database>().InTransaction(() =>
        {
            game.Get<AccountBook>().Rename(player, "Tess Calloway");
            game.Get<PlayerMaker>().Shape(player, new PlayerTemplate
            {
                PlayerLevel = Level + 2,
                Modules = new() { Data = [.. game.Get<StarbaseModules>().Specs.Keys.Select(static module => new PlayerTemplate.Module(module, Level))] },
                Researches = new() { Data = [new(Prefabrication, 4)] },
                Officers = new() { Data = [.. game.Get<Roster>().Specs.Keys.Take(21).Select(static officer => new PlayerTemplate.Officer(officer, 10, 2))] },
                CompleteDependencies = true,
            });
            foreach (var (resource, amount) in s_stores)
                game.Get<ResourceStock>().GiveBeyondCapacity(player, resource, amount);
            foreach (var star in game.Get<StarMap>().Systems)
                game.Get<VisitedSystems>().Visit(player, star.Id);
            // The level to build is read from the player's present one, so this has to follow
            // Shape, which sets it. The same goes for the research below.
            game.Get<Construction>().Start(player, Foundry, game.Get<StarbaseModules>().LevelOf(player, Foundry) + 1);
            game.Get<Laboratory>().Start(player, Prefabrication, game.Get<ResearchLevels>().Of(player, Prefabrication) + 1, atOnce: false);
            game.Get<Shipyard>().Build(player, Gleaner, atOnce: false);
        });
        // Two of the territories below go to AMBER, which is the player's own alliance from here
        // on.
        game.Control("alliance join AMBER");
        foreach (var (territory, owner) in s_owners)
            game.Control($"territory {territory} owner {owner}");
        // Client and clock only: the client quits, the shared time moves on by 240 seconds, and
        // the client starts again on the same server.
        game.Restart(TimeSpan.FromMinutes(4));
        // New missions begin with a talk, and higher levels with a word of warning.
        for (int quiet = 0; quiet < 12; quiet++)
        {
            // The wait ends after twelve looks in a row, 30 frames apart, that find nothing. A
            // find sets the count to 0 and the loop makes it 1, so eleven more quiet looks, or 330
            // frames, must follow.
            game.Run(30);
            if (Hub.SectionManager.CurrentSection == SectionID.SlideShowDialog)
            {
                quiet = 0;
                game.GoHome(SectionID.Starbase_Exterior);
            }

            // Not an else: a box and a talk can be up at the same time, and each is dealt with in
            // the same round.
            if (MessageBox.IsMessageBoxVisible)
            {
                quiet = 0;
                game.Click(PlayedGame.PlaceOf("box/answers"));
            }

            if (MissionManager.Instance.MissionDialogueActive)
            {
                quiet = 0;
                game.Click(PlayedGame.PlaceOf("skip"));
            }
        }
    }

    static void Station(PosedGame game)
    {
        game.GoHome(SectionID.Starbase_Exterior);
        game.Control("say Noor_Elbaz alliance Who is in for the Stormwall tonight?");
        game.Control("say Bosse_Dunn alliance Me. Bring the big guns, Tess.");
        game.Run(150);
    }

    static void Dock(PosedGame game)
    {
        // The player must have this fleet by now, so Settle has to come first.
        Hub.SectionManager.TriggerSectionChange(SectionID.ShipManagement_Details, new ShipManagementViewContext { CurrentFleet = LocalPlayer.Fleets[ShownFleet] });
        game.Run(150);
        game.Click(PlayedGame.PlaceOf("alone"));
        game.Run(90);
    }

    static void Officers(PosedGame game)
    {
        game.GoHome(SectionID.OfficerInventory);
        game.Run(90);
    }

    static void Galaxy(PosedGame game)
    {
        game.Leave(BattleStar);
        // From the farthest that the camera goes. The labels of the map are the one canvas left on
        // in this scene.
        Look(new Vector3(160, 0, 700), 1);
        game.Run(180);
    }

    static void Fight(PosedGame game)
    {
        // Before entering, so that the giant and the fleets already have their places when the
        // client arrives.
        Gather(game);
        game.Enter(BattleStar);
        // After entering, because Look works on the camera of the navigation section. The distance
        // is 8 percent of the farthest.
        Look(new Vector3(127, 0, -222), 0.08f);
        game.Run(45);
        game.Control("armada begin 1");
        // Until shots and shields meet.
        game.Run(160);
    }

    /// <param name="distance">As a share of the farthest.</param>
    static void Look(Vector3 place, float distance)
    {
        // Maximum is read at each call, so the share refers to the limit that the camera has at
        // that moment.
        var camera = NavigationSectionManager.Instance.NavigationManager.NavigationCamera;
        camera.SetFocusPositionNow(place);
        camera.NavZoomCamera.Distance = camera.NavZoomCamera.Maximum * distance;
    }

    /// <summary>The player and others of the alliance wait around a giant.</summary>
    static void Gather(PosedGame game) => game.Get<Database>().InTransaction(() =>
    {
        var (fleets, ships) = (game.Get<DeployedFleets>(), game.Get<Ships>());
        var player = game.Get<AccountBook>().People()[0];
        // Has to come before the search for the giant: First throws when the system holds none.
        game.Get<Camps>().Wake(player.Instance, game.Get<StarMap>().Find(BattleStar)!);
        var giant = fleets.In(player.Instance, BattleStar).First(static fleet => Giants.Is(fleet));
        var armada = game.Get<ArmadaDesk>().Call(player, ArmadaTargetType.Fleet, giant.Id.ToString(CultureInfo.InvariantCulture), isSure: true);
        // The armada's place is the middle of the scene: the giant is moved there, and the fleets
        // below are set around the same point.
        giant.Position = armada.Place;
        fleets.Save(giant);
        // Members without a fleet are left out, since the first of their fleets is taken below.
        var others = game.Get<Comrades>().Of(armada.Alliance).Where(other => ships.FleetsOf(other).Count > 0);
        // The player comes first and so stands at FirstAngle. With Fleets at 4, at most three
        // others follow.
        foreach (var (i, member) in others.Prepend(player).Take(Fleets).Index())
        {
            long id = ships.FleetsOf(member)[0];
            // A fleet that isn't deployed yet is launched first, as only a deployed one can be
            // given a place.
            var fleet = fleets.Find(id) ?? game.Get<FleetOrders>().Launch(member, id);
            (fleet.Course, fleet.State, fleet.System) = (null, DeployedFleetState.Idle, BattleStar);
            // The four stand at 205, 255, 305 and 355 degrees, which leaves the rest of the circle
            // open.
            fleet.Position = armada.Place + Spot.At((FirstAngle + NextAngle * i) * Math.PI / 180, Radius);
            fleets.Save(fleet);
            game.Get<ArmadaBook>().Join(armada, id, member.Id);
        }
    });
}
