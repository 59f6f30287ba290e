/*
 * Checks that a line of XML describing a face paints to the same bytes time after time, and that a
 * word the painter does not know is named in the fault. Both ways begin at Look.Read, which either
 * gives a look for Portrait or throws a ContentException.
 */
using System.Xml.Linq;
using Orvex.ContentPacker;
using Orvex.ContentPacker.People;
using Xunit;

namespace Orvex.Engine.Tests.Content;

public sealed class FaceTests
{
    /// <summary>Else every build would ship new pictures.</summary>
    [Fact]
    public void The_same_line_gives_the_same_picture()
    {
        const string Line = """<face key="anna" skin="#C08E64" hair="Curls" tint="#3E281E" beard="Full" on="Goggles" wear="Flight" cloth="#E8842A" trim="#F2F2F2" />""";
        // Each call parses and paints from scratch, and Equal compares the arrays byte by byte.
        Assert.Equal(Paint(Line), Paint(Line));
        // Guards against a painter that ignores the line and would pass the check above.
        Assert.NotEqual(Paint(Line), Paint(Line.Replace("Curls", "Afro")));

        static byte[] Paint(string line)
        {
            using var portrait = new Portrait(Look.Read(XElement.Parse(line), "faces.xml"));
            return portrait.Paint(Cut.All[0], 1);
        }
    }

    /// <summary>
    /// Beginnings of messages are compared, so what follows may change. The Strait row also demands
    /// that the allowed values are listed.
    /// </summary>
    [Theory]
    [InlineData("""<face key="anna" hare="Curls" />""", "Faces have no 'hare'")]
    [InlineData("""<face key="anna" hair="Curly" />""", "'Curly' is no value for 'hair'")]
    [InlineData("""<face key="anna" nose="Strait" />""", "'Strait' is no value for 'nose', which takes Straight, ")]
    [InlineData("""<face key="anna" marks="Scar Wings" />""", "'Scar Wings' is no value for 'marks'")]
    [InlineData("""<face key="anna" skin="pale" />""", "'pale' is no value for 'skin'")]
    [InlineData("""<face hair="Curls" />""", "The face has no key")]
    public void A_word_that_nobody_can_paint_is_named(string line, string problem)
    {
        var fault = Assert.Throws<ContentException>(() => Look.Read(XElement.Parse(line, LoadOptions.SetLineInfo), "faces.xml")).Fault;
        Assert.StartsWith(problem, fault.Message);
    }
}
