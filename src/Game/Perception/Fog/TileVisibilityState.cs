/// <summary>What the player knows of a tile: never seen, seen before, in view, or lost for good.</summary>
public enum TileVisibilityState { Blackout, Shroud, Visible, Purge }
