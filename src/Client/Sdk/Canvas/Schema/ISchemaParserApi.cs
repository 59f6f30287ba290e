using System;

namespace Halvane.Canvas;

public interface ISchemaParserApi
{
    /// <param name="callback">Runs on the SDK's own thread, also when nothing of it could be read.</param>
    void ParseSchema(string id, string schema, Action<IRenderable> callback);
}

public interface ISchemaParserService
{
    /// <inheritdoc cref="ISchemaParserApi.ParseSchema"/>
    void Parse(string id, string schema, Action<IRenderable> callback);
}

public class SchemaParserApi(ISchemaParserService parser) : ISchemaParserApi
{
    public void ParseSchema(string id, string schema, Action<IRenderable> callback) => parser.Parse(id, schema, callback);
}
