using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tarnwick.Match.Systems;

public enum CellType { Bool, Float, String, Object }

/// <summary>A cell that can be changed while the program runs.</summary>
public sealed class MatrixCell
{
    public CellType type { get; set; }
    public bool boolValue { get; set; }
    public float floatValue { get; set; }
    public string? stringValue { get; set; }
    [JsonIgnore] public object? objectValue { get; set; }

    /// <summary>What its row or column is called, in the first cell of that.</summary>
    public string? label { get; set; }

    public object? GetValue() => type switch
    {
        CellType.Bool => boolValue,
        CellType.Float => floatValue,
        CellType.String => stringValue,
        CellType.Object => objectValue,
        _ => null,
    };

    /// <summary>A value of another kind changes nothing.</summary>
    public void SetValue(object? value)
    {
        switch (value)
        {
            case bool truth: (type, boolValue) = (CellType.Bool, truth); break;
            case float number: (type, floatValue) = (CellType.Float, number); break;
            case string text: (type, stringValue) = (CellType.String, text); break;
            case SceneObject or Component or Asset: (type, objectValue) = (CellType.Object, value); break;
        }
    }
}

// A table's own cells, for whoever tries out rules. They lie among the program's files and not with the content.
public sealed partial class MatrixDatabase
{
    sealed record SerializableMatrix(MatrixCell[] cells, int rows, int columns);

    public MatrixCell[][] SquareCelledMatrix { get; private set; } = Cells(2, 2, static _ => new());

    string SavePath => GameProcess.Current.The<DataFolder>().PathOf($"Matrix/{Name}.json");

    static MatrixCell[][] Cells(int rows, int columns, Func<int, MatrixCell> cell) =>
        [.. Enumerable.Range(0, rows).Select(row => Enumerable.Range(row * columns, columns).Select(cell).ToArray())];

    public void SaveMatrix()
    {
        File.WriteAllText(SavePath, JsonSerializer.Serialize(
            new SerializableMatrix([.. SquareCelledMatrix.SelectMany(static row => row)], SquareCelledMatrix.Length, SquareCelledMatrix[0].Length)));
        GameProcess.Current.Log.Info("Matrix", $"Matrix saved to: {SavePath}");
    }

    public void LoadMatrix()
    {
        SerializableMatrix? saved = null;
        if (File.Exists(SavePath)) saved = JsonSerializer.Deserialize<SerializableMatrix>(File.ReadAllText(SavePath));
        else GameProcess.Current.Log.Warning("Matrix", $"No saved matrix found at: {SavePath}");
        // A file with too few cells is filled up.
        SquareCelledMatrix = saved is { rows: > 0, columns: > 0 }
            ? Cells(saved.rows, saved.columns, at => saved.cells.ElementAtOrDefault(at) ?? new()) : Cells(2, 2, static _ => new());
    }

    public void RemoveSave() => File.Delete(SavePath);
}
