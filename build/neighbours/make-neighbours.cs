// Makes most of content/server/neighbours.xml from neighbours.csv beside this file: where each neighbour lives, with which level and ships. Those above the mark stay as they stand.
// Run: dotnet run build/neighbours/make-neighbours.cs
// Neighbours who have moved in keep their places on each server. New rows at the end of the table change nobody else.
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Xml.Linq;

const string file = "content/server/neighbours.xml";
const string mark = "  <!-- Made by build/neighbours/make-neighbours.cs. -->";
const int mostAtAStar = 4;

var quarters = new Dictionary<string, Quarter>
{
    ["amber_company"] = new(2, 16, -2100, -700), ["ninth_watch"] = new(12, 29, -1700, 500), ["quiet_harvest"] = new(18, 39, -258, 330), [""] = new(3, 22, -1200, -900),
    ["salt_road"] = new(8, 24, 700, -700), ["broken_compass"] = new(12, 30, 1500, -600), ["iron_orchard"] = new(16, 34, 300, 1300),
    ["lamplight_club"] = new(2, 14, -2000, -500), ["tidekeepers"] = new(10, 26, -1500, 300), ["old_ferrymen"] = new(16, 36, -300, 200),
    ["last_mile"] = new(8, 22, -1900, -600), ["broken_moon"] = new(15, 33, -900, 400), ["iron_choir"] = new(22, 40, 100, 300),
};
string[] officers = ["osei", "pike", "haddad", "tamm", "crane", "larkin", "arden", "dunmore", "okoro", "marchetti", "vos", "vael", "strell", "lorn", "raskov",
    "vuk", "petrik", "dray", "bello", "okonjo"];

// The portraits that everybody may wear.
int[] women = [13, 15, 17, 19, 21, 41, 43, 44, 45, 46, 49];
int[] men = [12, 14, 16, 18, 20, 22, 40, 42, 47, 48, 50];

// The first stars stay free for whoever begins.
var stars = XDocument.Load("content/server/galaxy.xml").Root!.Elements("system").Where(star => star.Elements("PlayerContainer").Any() && (int)star.Attribute("level")! > 1).ToList();
var residents = new Dictionary<(XElement Star, string World), int>();
var made = File.ReadLines("build/neighbours/neighbours.csv").Skip(1).Select(Make).ToList();

var kept = File.ReadAllLines(file).TakeWhile(line => line != mark && line != "</neighbours>").ToList();
File.WriteAllLines(file, [.. kept, mark, .. made, "</neighbours>"]);
Console.WriteLine($"{made.Count} neighbours at {residents.Count} stars");

string Make(string row, int index)
{
    var (name, gender, alliance, speaks, manner, life, world) = row.Split(',') is [var a, var b, var c, var d, var e, var f, var g, ..] ? (a, b, c, d, e, f, g) : throw new InvalidDataException(row);
    var dice = new Random((index + 1) * 104729);
    var quarter = quarters[alliance];
    // Most are nearer to the beginning, but for whoever leads them.
    var level = quarter.Lowest + (int)((quarter.Highest - quarter.Lowest + 1) * Math.Pow(dice.NextDouble(), 1.4));
    level = life == "leads" ? quarter.Highest : level;
    var home = stars.Where(star => (int)star.Attribute("level")! <= level && residents.GetValueOrDefault((star, world)) < mostAtAStar)
        .MinBy(star => (1 + dice.NextDouble()) * (150 + Math.Sqrt(Math.Pow((int)star.Attribute("x")! - quarter.X, 2) + Math.Pow((int)star.Attribute("y")! - quarter.Y, 2))))!;
    residents[(home, world)] = residents.GetValueOrDefault((home, world)) + 1;

    var element = new XElement("neighbour", new XAttribute("name", name), new XAttribute("level", level), new XAttribute("home", (int)home.Attribute("id")!), new XAttribute("manner", manner),
        new XAttribute("face", (gender == "f" ? women : men)[index % women.Length]));
    Add("once", row.Split(',').ElementAtOrDefault(7) ?? "");
    Add("speaks", speaks == "en" ? "" : speaks);
    Add("alliance", alliance);
    Add("world", world == "1" ? "" : world);
    Add("leads", life == "leads" ? "true" : "");
    if (life != "home")
    {
        // The fourth of each grade mines, the others see the world and fight.
        var mines = alliance is "amber_company" or "lamplight_club" or "last_mile" ? 0 : 1;
        var hulls = Enumerable.Range(0, level < 10 ? 1 : 1 + dice.Next(2)).Select(ship => (level < 10 ? 0 : 4) + (ship == mines ? 4 : 1 + dice.Next(3))).ToList();
        var crew = officers.OrderBy(_ => dice.Next()).ToArray();
        Add("hulls", string.Join(' ', hulls));
        Add("crews", string.Join(' ', hulls.Select((_, ship) => string.Join(',', crew.Skip(ship * 3).Take(level < 10 ? 1 : 3)))));
    }

    return "  " + element.ToString(SaveOptions.DisableFormatting);

    void Add(string attribute, string value)
    {
        if (value != "")
            element.Add(new XAttribute(attribute, value));
    }
}

/// <summary>Where an alliance lives on the map, and how far its members are.</summary>
internal sealed record Quarter(int Lowest, int Highest, int X, int Y);
