using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tarnwick.Framework;

/// <summary>Refers to an asset by its path. Data files contain only the path.</summary>
public interface IVellResourcable
{
    string Path { get; }
}

[JsonConverter(typeof(PathConverter<VellResourcesGameObject>))]
public sealed record VellResourcesGameObject(string Path) : IVellResourcable;

[JsonConverter(typeof(PathConverter<VellResourcesImage>))]
public sealed record VellResourcesImage(string Path) : IVellResourcable;

[JsonConverter(typeof(PathConverter<VellResourcesAudio>))]
public sealed record VellResourcesAudio(string Path) : IVellResourcable;

[JsonConverter(typeof(PathConverter<VellResourceVideo>))]
public sealed record VellResourceVideo(string Path) : IVellResourcable;

[JsonConverter(typeof(PathConverter<VellResourcesStore>))]
public sealed record VellResourcesStore(string Path) : IVellResourcable;

/// <summary>Refers to an asset of any kind.</summary>
[JsonConverter(typeof(PathConverter<VellResourcesObject>))]
public sealed record VellResourcesObject(string Path) : IVellResourcable;

sealed class PathConverter<T> : JsonConverter<T> where T : IVellResourcable
{
    public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        (T)Activator.CreateInstance(type, reader.GetString())!;

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteStringValue(value.Path);
}
