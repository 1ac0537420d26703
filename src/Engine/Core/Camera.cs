using System.Numerics;

namespace Mofeng.Engine.Core;

/// <summary>Decides which point of the map stands in the middle of the canvas, and how large a map unit is there.</summary>
public sealed class Camera(Stage stage)
{
    public const float PixelsPerUnit = 100;

    private Vector2 _position;
    private float _zoom = 1;

    public Vector2 Position
    {
        get => _position;
        set
        {
            if (_position == value)
                return;
            _position = value;
            stage.MarkChanged();
        }
    }

    public float Zoom
    {
        get => _zoom;
        set
        {
            if (_zoom == value)
                return;
            _zoom = value;
            stage.MarkChanged();
        }
    }

    /// <summary>From map units to the canvas.</summary>
    public Matrix3x2 View => Matrix3x2.CreateTranslation(-_position) * Matrix3x2.CreateScale(PixelsPerUnit * _zoom);

    public Vector2 ToCanvas(Vector2 map) => Vector2.Transform(map, View);

    public Vector2 ToMap(Vector2 canvas) => (canvas / (PixelsPerUnit * _zoom)) + _position;
}
