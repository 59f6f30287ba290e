using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;

/// <summary>
/// Cuts a document into its nested objects and arrays without reading them. Each view begins at its opening bracket and
/// runs to the end of the document.
/// </summary>
public static class JsonStacker
{
    /// <returns>Views by key for a document that is an object, a list of views for an array.</returns>
    public static ICollection Parse(byte[] data) => Parse(new MemoryStream(data, 0, data.Length, false, true));

    public static ICollection Parse(MemoryStream stream)
    {
        byte[] buffer = stream.GetBuffer();
        JsonTokenizer tokenizer = JsonTokenizer.FromStream(stream);
        JsonToken.TokenType root = tokenizer.Next(false).Type;
        if (root is not (JsonToken.TokenType.StartObject or JsonToken.TokenType.StartArray))
            throw new FormatException($"Failed to parse JSON: \"{System.Text.Encoding.UTF8.GetString(buffer)}\"");

        var byKey = new Dictionary<string, MemoryStream>();
        var inOrder = new List<MemoryStream>();
        string? key = null;
        while (true)
        {
            JsonToken token = tokenizer.Next(false);
            switch (token.Type)
            {
                case JsonToken.TokenType.Name:
                    key = token.StringValue;
                    break;
                case JsonToken.TokenType.StartObject or JsonToken.TokenType.StartArray:
                    int start = tokenizer.GetPos() - 1;
                    var view = new MemoryStream(buffer, start, buffer.Length - start, false, true);
                    if (key == null)
                        inOrder.Add(view);
                    else
                        byKey.Add(key, view);
                    tokenizer.PushBack(token);
                    CodeGenJSONDeserializer.SkipEntry(tokenizer);
                    break;
                case JsonToken.TokenType.EndObject or JsonToken.TokenType.EndArray or JsonToken.TokenType.EndDocument:
                    return root == JsonToken.TokenType.StartObject ? byKey : inOrder;
            }
        }
    }
}
