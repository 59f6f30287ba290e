/*
 * Pins down how JsonTokenizer cuts text into tokens, what it refuses and with which message, and
 * how a reader can step back by one token or to a bookmark. Dump drives most of the tests: it
 * pulls tokens until the end of the document and writes them as one line that can be compared.
 * Broken text ends in a FormatException, while a sound token in the wrong place, or a wrong call,
 * ends in an InvalidOperationException.
 */
using System;
using System.IO;
using System.Text;
using Vantro.Client.JsonDeserialization;
using Xunit;

namespace Orvex.Client.Tests.Json;

public class JsonTokenizerTests
{
    /// <summary>
    /// The tokenizer is lenient in places: an object left open still ends the document, a comma may
    /// stand before a closing bracket, and a second value may follow a finished object. The largest
    /// long keeps all its digits, which a double could not hold.
    /// </summary>
    [Theory]
    [InlineData("{\"a\":1", "{ a: 1 .")]
    [InlineData("[1,]", "[ 1 ] .")]
    [InlineData("[9223372036854775807,-0,-12.5,1e3,0.1]", "[ 9223372036854775807 0 -12.5 1000 0.1 ] .")]
    [InlineData("[true,false,null,\"\"]", "[ True False Null '' ] .")]
    [InlineData("\"\\u00E9\\n\\ud83d\\ude80é\\\"\"", "'é\n🚀é\"' .")]
    [InlineData("{\"\\u0061\":{}}{}", "{ a: { } } { } .")]
    public void Reads_tokens(string json, string expected)
    {
        Assert.Equal(expected, Dump(JsonTokenizer.FromString(json)));
        // The same text as UTF-8 bytes must give the same tokens, also where a character such as é
        // takes more than one byte.
        Assert.Equal(expected, Dump(JsonTokenizer.FromStream(new MemoryStream(Encoding.UTF8.GetBytes(json)))));
    }

    /// <summary>
    /// "1e" fails because the text ends, "[1e+]" because another character stands where a digit is
    /// due, and so the messages differ. An escaped quote does not close a string, so the last quote
    /// of "abc\" leaves it open.
    /// </summary>
    [Theory]
    [InlineData("00", "Invalid numeric literal: leading 0 for non-zero value.")]
    [InlineData("1.", "Invalid numeric literal: fraction with no trailing digits")]
    [InlineData("1e", "Invalid numeric literal: exponent with no trailing digits")]
    [InlineData("[1e+]", "Invalid numeric literal: exponent without value")]
    [InlineData("-x", "Invalid numeric literal")]
    [InlineData("9223372036854775808", "Numeric value out of range: 9223372036854775808")]
    [InlineData("1e999", "Numeric value out of range: 1e999")]
    [InlineData("\"a\tb\"", "Invalid character in string literal: U+0009")]
    [InlineData("\"\\udc00\"", "Invalid use of surrogate pair code units")]
    [InlineData("\"\\ud83dx\"", "Invalid use of surrogate pair code units")]
    [InlineData("\"\\x\"", "Invalid character in character escape sequence: U+0078")]
    [InlineData("\"abc", "Unexpected end of text while reading string")]
    [InlineData("\"abc\\\"", "Unexpected end of text while reading string")]
    [InlineData("nul", "Unexpected end of text while reading literal token null")]
    [InlineData("trux", "Unexpected character while reading literal token true")]
    [InlineData("?", "Invalid first character of token: ?")]
    public void Refuses_malformed_text(string json, string message) =>
        Assert.Equal(message, Assert.Throws<FormatException>(() => Dump(JsonTokenizer.FromString(json))).Message);

    /// <summary>
    /// The tokens themselves are well formed here. It is their place that is wrong: a second value
    /// without a comma, a value where a name is due, a bracket that closes nothing.
    /// </summary>
    [Theory]
    [InlineData("1 2")]
    [InlineData("[1 2]")]
    [InlineData("{1}")]
    [InlineData("]")]
    public void Refuses_a_value_where_none_belongs(string json) =>
        Assert.Throws<InvalidOperationException>(() => Dump(JsonTokenizer.FromString(json)));

    [Fact]
    public void Ends_once()
    {
        JsonTokenizer tokenizer = JsonTokenizer.FromString("");
        Assert.Equal(JsonToken.EndDocument, tokenizer.Next(false));
        // Even an empty text has one token, the end, and asking again after it throws. The message
        // ends in a space.
        Assert.Equal("Next() called after end of document pos is 1 ", Assert.Throws<InvalidOperationException>(() => tokenizer.Next(false)).Message);
    }

    [Fact]
    public void Gives_any_value_as_text()
    {
        // With true as its argument, Next gives numbers and booleans as text. 12.50 keeps its last
        // zero, where a parsed number would lose it, and 1e5 comes out with a capital E.
        JsonTokenizer tokenizer = JsonTokenizer.FromString("[12.50,1e5,true,7,true,null]");
        tokenizer.Next(true);
        Assert.Equal("12.50", tokenizer.Next(true).StringValue);
        Assert.Equal("1E5", tokenizer.Next(true).StringValue);
        Assert.Equal("true", tokenizer.Next(true).StringValue);
        // Read as a number first, pushed back, then asked for again as text: the conversion has to
        // work on a token that was put back as well.
        tokenizer.PushBack(tokenizer.Next(false));
        Assert.Equal("7", tokenizer.Next(true).StringValue);
        tokenizer.PushBack(tokenizer.Next(false));
        Assert.Equal("true", tokenizer.Next(true).StringValue);
        // JsonToken.True is a shared instance, so turning a pushed-back true into text must not
        // change it.
        Assert.Equal(JsonToken.TokenType.True, JsonToken.True.Type);
        Assert.Same(JsonToken.Null, tokenizer.Next(true));
    }

    [Fact]
    public void Returns_to_a_bookmark()
    {
        JsonTokenizer tokenizer = JsonTokenizer.FromString("{\"a\":[\"x\\n\",{\"b\":2}],\"c\":3}");
        tokenizer.Next(false);
        // A token is waiting to be read again when the bookmark is set, so the bookmark has to
        // remember that token along with the position.
        tokenizer.PushBack(tokenizer.Next(false));
        tokenizer.BookMarkStream();
        string first = Dump(tokenizer);
        tokenizer.ApplyBookMark();
        // Dump ran to the end of the document, so the depth of 1 shows that the bookmark restores
        // the nesting too. It can be applied more than once.
        Assert.Equal(1, tokenizer.ObjectDepth);
        Assert.Equal(first, Dump(tokenizer));
        tokenizer.ApplyBookMark();
        Assert.Equal("a", tokenizer.Next(false).StringValue);
    }

    [Fact]
    public void Takes_back_one_token()
    {
        JsonTokenizer tokenizer = JsonTokenizer.FromString("{}");
        JsonToken start = tokenizer.Next(false);
        Assert.Equal(1, tokenizer.ObjectDepth);
        tokenizer.PushBack(start);
        // Putting back an opening brace also undoes the level it opened, and reading it again
        // opens it anew. Only one token can wait at a time.
        Assert.Equal(0, tokenizer.ObjectDepth);
        Assert.Equal("Can't push back twice", Assert.Throws<InvalidOperationException>(() => tokenizer.PushBack(start)).Message);
        tokenizer.Next(false);
        Assert.Equal(1, tokenizer.ObjectDepth);
    }

    /// <summary>
    /// Uses the tokenizer up, since Next throws once the end has been given out. A caller who wants
    /// to read on needs a bookmark.
    /// </summary>
    static string Dump(JsonTokenizer tokenizer)
    {
        var text = new StringBuilder();
        while (true)
        {
            JsonToken token = tokenizer.Next(false);
            // The cast to object keeps the two kinds of number from being converted to a common
            // type, which would cost a large long its last digits.
            text.Append(token.Type switch
            {
                JsonToken.TokenType.EndDocument => ".",
                JsonToken.TokenType.StartObject => "{ ",
                JsonToken.TokenType.EndObject => "} ",
                JsonToken.TokenType.StartArray => "[ ",
                JsonToken.TokenType.EndArray => "] ",
                JsonToken.TokenType.Name => token.StringValue + ": ",
                JsonToken.TokenType.StringValue => $"'{token.StringValue}' ",
                JsonToken.TokenType.Number => (token.HasFixedValue ? token.FixedNumberValue : (object)token.NumberValue) + " ",
                _ => token.Type + " ",
            });
            if (token.Type == JsonToken.TokenType.EndDocument)
                return text.ToString();
        }
    }
}
