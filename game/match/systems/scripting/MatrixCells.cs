using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tarnwick.Match.Systems;

public enum CellType { Bool, Float, String, Object }

/// <summary>A table cell that can be changed at runtime.</summary>
public sealed class MatrixCell
{
    public CellType type { get; set; }
    public bool boolValue { get; set; }
    public float floatValue { get; set; }
    public string? stringValue { get; set; }
    [JsonIgnore] public object? objectValue { get; set; }

    /// <summary>Name of the row or column, set in its first cell.</summary>
    public string? label { get; set; }

    public object? GetValue() => type switch
    {
        CellType.Bool => boolValue,
        CellType.Float => floatValue,
        CellType.String => stringValue,
        CellType.Object => objectValue,
        _ => null,
    };

    /// <summary>Ignores values of another type.</summary>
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

// Editable cells for trying out rules, which hold in place of the content's. They are saved among the program's files.
public sealed partial class MatrixDatabase
{
    sealed record SerializableMatrix(MatrixCell[] cells, int rows, int columns);

    public MatrixCell[][] SquareCelledMatrix { get; private set; } = Cells(2, 2, static _ => new());

    string SavePath => GameProcess.Current.The<DataFolder>().PathOf($"Matrix/{Name}.json");

    static MatrixCell[][] Cells(int rows, int columns, Func<int, MatrixCell> cell) =>
        [.. Enumerable.Range(0, rows).Select(row => Enumerable.Range(row * columns, columns).Select(cell).ToArray())];

    /// <summary>Null unless the grid names both. The first of equal labels counts.</summary>
    MatrixCell? FindCell(string row, string column)
    {
        var down = Array.FindIndex(SquareCelledMatrix, 1, cells => cells[0].label == row);
        var along = Array.FindIndex(SquareCelledMatrix[0], 1, cell => cell.label == column);
        return down < 0 || along < 0 ? null : SquareCelledMatrix[down][along];
    }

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
        // Missing cells are filled in.
        SquareCelledMatrix = saved is { rows: > 0, columns: > 0 }
            ? Cells(saved.rows, saved.columns, at => saved.cells.ElementAtOrDefault(at) ?? new()) : Cells(2, 2, static _ => new());
    }

    public void RemoveSave() => File.Delete(SavePath);
}
