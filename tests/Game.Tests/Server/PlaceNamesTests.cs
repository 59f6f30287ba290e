using Orvex.LocalServer;
using Orvex.LocalServer.Galaxy;
using Xunit;

namespace Orvex.Game.Tests.Server;

public class PlaceNamesTests
{
    [Theory]
    [InlineData("Aldermere II", "Карьер Отрады II")]
    [InlineData("Jorvale", "Карьер Маяка")]
    [InlineData("Ankerhus", "Карьер Якоря")]
    [InlineData("Myrora", "Карьер Мироры")]
    [InlineData("Mizuka", "Карьер Мидзуки")]
    [InlineData("Ostrell", "Карьер Хикари")]
    public void A_place_in_russian_belongs_to_its_star(string star, string place) =>
        Assert.Equal(place, new PlaceNames(new LocalServerOptions { DataFolder = "" }).Of(star, "quarry")["ru"]);

    [Theory]
    [InlineData("Branwick", "Carrière de Branwick")]
    [InlineData("Aldermere II", "Carrière d’Aldermere II")]
    public void A_place_in_french_belongs_to_its_star(string star, string place) =>
        Assert.Equal(place, new PlaceNames(new LocalServerOptions { DataFolder = "" }).Of(star, "quarry")["fr"]);

    [Theory]
    [InlineData("Branwick", "de", "Krähwinkel-Grube")]
    [InlineData("Aldermere II", "de", "Erlengrund-Grube II")]
    [InlineData("Aldermere II", "ja", "オルダーミア採掘場 II")]
    public void A_mine_written_as_one_word_has_its_number_behind_it(string star, string language, string place) =>
        Assert.Equal(place, new PlaceNames(new LocalServerOptions { DataFolder = "" }).Of(star, "quarry")[language]);

    [Theory]
    [InlineData("Aldermere II", null, "ألدرمير 2")]
    [InlineData("Aldermere II", "quarry", "محجر ألدرمير 2")]
    [InlineData("Aldermere", "quarry", "محجر ألدرمير")]
    public void A_planet_in_arabic_has_a_figure(string name, string? place, string expected) =>
        Assert.Equal(expected, new PlaceNames(new LocalServerOptions { DataFolder = "" }).Of(name, place)["ar"]);
}
